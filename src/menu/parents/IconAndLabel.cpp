#include "menu/parents/IconAndLabel.h"

#include "platform/ui/Image.h"
#include "platform/ui/Label.h"

namespace Varrow::Tindle::ParentGate {

void IconAndLabel::SetActive(bool active) const {
    if (Icon) Icon->SetActive(active);
    if (Label) Label->SetActive(active);
}

void ShowIcon(SceneObject& object, const std::shared_ptr<Sprite>& icon) {
    object.SetActive(true);
    const Ref<Image> image = object.Find<Image>();
    image->SetSprite(icon);
    image->SetEnabled(icon != nullptr);
}

void ShowText(SceneObject& object, const std::string& text) {
    object.SetActive(true);
    object.Find<Label>()->SetText(text);
}

std::string Translate(const std::string& key, const TextTables& tables) {
    const auto table = std::ranges::find_if(tables, [&](const auto& each) { return each->Has(key); });
    return table == tables.end() ? key : (*table)->Text(key);
}

}  // namespace Varrow::Tindle::ParentGate
