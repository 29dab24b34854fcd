#pragma once

#include "platform/assets/Assets.h"
#include "platform/objects/SceneObject.h"

namespace platform {

// An object with everything below it, to be copied. Its names, fields and components can be read without a
// copy.
class Template : public Asset {
public:
    explicit Template(std::shared_ptr<SceneObject> root) : root(std::move(root)) {}

    const SceneObject& Root() const { return *root; }

    template <class T>
    Ref<T> Find() const {
        return root->FindBelow<T>(Inactive::Included);
    }

private:
    std::shared_ptr<SceneObject> root;

    BOOST_DESCRIBE_CLASS(Template, (Asset), (), (), ())
};
extern template const ValueForm& FormOf<std::shared_ptr<Template>>();

}  // namespace platform
