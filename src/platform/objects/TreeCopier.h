#pragma once

#include <memory>
#include <unordered_map>

#include "platform/description/Type.h"
#include "platform/objects/SceneObject.h"

namespace platform {

// Copies an object with everything below it; what refers to a part of the original refers to the copied part
// in the copy.
class TreeCopier : public Copier {
public:
    std::shared_ptr<SceneObject> Copy(const SceneObject& original);
    Living* Counterpart(const Living* original) const override;

private:
    std::shared_ptr<SceneObject> CopyShape(const SceneObject& original);

    std::unordered_map<const Living*, Living*> counterparts;
    std::vector<std::pair<const Component*, Component*>> pairs;
};

}  // namespace platform
