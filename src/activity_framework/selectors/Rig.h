#pragma once

namespace Olm_Core::Templates::Base::Rigs {

struct RigBone {
    std::string Name;
    Ref<Transform> Bone;

    BOOST_DESCRIBE_CLASS(RigBone, (), (Name, Bone), (), ())
};

// The parts of a character, by name.
class Rig : public Behaviour {
public:
    Ref<Transform> GetRigBone(const std::string& boneName) const;

private:
    std::vector<RigBone> _rigBones;

    BOOST_DESCRIBE_CLASS(Rig, (Behaviour), (), (), (_rigBones))
};

}  // namespace Olm_Core::Templates::Base::Rigs
