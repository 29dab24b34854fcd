#pragma once

#include "colouring/painting/LxCommon.h"
#include "colouring/painting/LxHashed.h"

namespace Smearcore {

// One stroke of paint, or a part of one. Each hit fills the one instance of its type; the layers that it
// reaches keep copies until the end of the frame, or longer for the sake of undo.
class LxCommand : public std::enable_shared_from_this<LxCommand> {
public:
    virtual ~LxCommand() = default;

    // Whether it is drawn on the model, by its place in the world. Else it covers the page, and its places
    // are texture coordinates.
    virtual bool RequireMesh() const = 0;

    // Tells the material all that its shader wants to know.
    virtual void Apply(platform::Material& material) const;

    virtual void Pool() = 0;
    virtual void Transform(const Matrix& posMatrix, const Matrix& rotMatrix, const Matrix& rotMatrix2) = 0;
    virtual std::shared_ptr<LxCommand> SpawnCopy() const = 0;

    // Takes what a layer wants of all that is painted on it.
    virtual void Apply(const LxPaintableTexture& paintableTexture);

    virtual void BuildInternalMaterials() = 0;

    // Where it may change anything: in the world, or in texture coordinates; none when it may be anywhere.
    // What is empty changes nothing.
    virtual std::optional<Rect> Area() const { return std::nullopt; }
    virtual float Reach() const { return 0; }  // pixels around its area that it reads

    void SetState(bool preview, int priority);

    // In the space of an object, or from there back into the world.
    std::shared_ptr<LxCommand> SpawnCopyLocal(const platform::Transform& transform) const;
    std::shared_ptr<LxCommand> SpawnCopyWorld(const platform::Transform& transform) const;

    int Index = 0;  // in the queue that it came to
    bool Preview = false;
    int Priority = 0;  // the higher ones are painted later
    LxHashedMaterial Material;
    int Pass = 0;
    LxHashedModel Model;
    int Submesh = 0;
    LxHashedTexture LocalMaskTexture;
    Vector4 LocalMaskChannel;

protected:
    // A material that the commands of a type share. Two names with one number are an `Error`.
    static LxHashedMaterial BuildMaterial(std::string_view shaderName, std::string_view keyword = {});
};

// What the commands of a type share: the one that is filled for each hit, and the spare ones.
template <class T>
class LxCommandPool {
public:
    static T& Instance() {
        std::shared_ptr<T>& instance = The<LxCommandPool>().instance;
        if (!instance) {
            instance = std::make_shared<T>();
            instance->BuildInternalMaterials();
        }
        return *instance;
    }
    static T* FindInstance() { return The<LxCommandPool>().instance.get(); }

    static std::shared_ptr<LxCommand> Copy(const T& command) {
        std::vector<std::shared_ptr<T>>& spare = The<LxCommandPool>().spare;
        std::shared_ptr<T> copy;
        if (spare.empty()) {
            copy = std::make_shared<T>();
        } else {
            copy = std::move(spare.back());
            spare.pop_back();
        }
        *copy = command;
        return copy;
    }
    static void Return(std::shared_ptr<LxCommand> command) {
        The<LxCommandPool>().spare.push_back(std::static_pointer_cast<T>(std::move(command)));
    }

    static void CleanUp() {
        The<LxCommandPool>().instance = nullptr;
        The<LxCommandPool>().spare.clear();
    }

private:
    std::shared_ptr<T> instance;
    std::vector<std::shared_ptr<T>> spare;
};

}  // namespace Smearcore
