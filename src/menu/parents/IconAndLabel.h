#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/locales/TextTable.h"

namespace Varrow::Tindle::ParentGate {

using TextTables = std::vector<std::shared_ptr<TextTable>>;

// An icon and a label that belong together; either may be missing.
struct IconAndLabel {
    Ref<SceneObject> Icon;
    Ref<SceneObject> Label;

    void SetActive(bool active) const;

    BOOST_DESCRIBE_CLASS(IconAndLabel, (), (Icon, Label), (), ())
};

// Both bring the object into view. Without an icon its place stays free.
void ShowIcon(SceneObject& object, const std::shared_ptr<Sprite>& icon);
void ShowText(SceneObject& object, const std::string& text);

// The text behind the key in the first table that has it, else the key itself.
std::string Translate(const std::string& key, const TextTables& tables);

}  // namespace Varrow::Tindle::ParentGate
