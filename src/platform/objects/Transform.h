#pragma once

#include "platform/base/Vectors.h"
#include "platform/objects/Component.h"

namespace platform {

// Where an object is: y up, angles in degrees. Every object has one, in front of its other components.
//
// Scales may be negative, which mirrors, and 0 along an axis: conversions then leave that axis alone.
class Transform : public Component {
public:
    Vector3 LocalPosition() const { return Settled().position; }
    Quaternion LocalRotation() const { return rotation; }
    Vector3 LocalScale() const { return scale; }
    void SetLocalPosition(Vector3 local);
    void SetLocalRotation(const Quaternion& local);
    void SetLocalScale(Vector3 local);

    Vector3 Position() const { return ToWorld().Column(3); }
    Quaternion Rotation() const;
    Vector3 Scale() const;  // near enough, when a turned child stands in a stretched parent
    void SetPosition(Vector3 world);
    void SetRotation(const Quaternion& world);

    Vector3 EulerAngles() const { return Rotation().Euler(); }
    void SetEulerAngles(Vector3 degrees) { SetRotation(Quaternion::FromEuler(degrees)); }
    Vector3 LocalEulerAngles() const { return rotation.Euler(); }
    void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Quaternion::FromEuler(degrees)); }

    Vector3 Right() const { return Rotation() * Vector3(1, 0, 0); }
    Vector3 Up() const { return Rotation() * Vector3(0, 1, 0); }
    Vector3 Forward() const { return Rotation() * Vector3(0, 0, 1); }

    const Matrix& ToWorld() const;
    Matrix ToLocal() const { return ToWorld().Inverse(); }
    Vector3 PointToWorld(Vector3 local) const { return ToWorld().Point(local); }
    Vector3 PointToLocal(Vector3 world) const;

    Transform* Parent() const;

protected:
    // Asked before a place is read that layout may still have to find.
    virtual void Settle() const {}
    bool settles = false;

    void CopyFrom(const Component& original, const Copier& copier) override;

private:
    friend class SceneObject;
    const Transform& Settled() const {
        if (settles) Settle();
        return *this;
    }
    void Moved() const;

    Vector3 position;
    Quaternion rotation;
    Vector3 scale = {1, 1, 1};

    // Where a transform is stale, all below it are.
    mutable Matrix toWorld;
    mutable bool isStale = true;

    BOOST_DESCRIBE_CLASS(Transform, (Component),
                         (SetLocalPosition, SetLocalRotation, SetLocalScale, SetPosition), (), ())
    friend void Mark(Marks<Transform>& marks);
};
extern template const ValueForm& FormOf<Ref<Transform>>();

}  // namespace platform
