/*
 * Ties an asset's GUID to the load begun from it: Begin starts one if none is held, Release lets
 * it go, and the Form turns the text in data into a reference and back.
 */
#include "platform/loading/AssetReference.h"

#include "platform/loading/NameCheck.h"
#include "platform/runtime/Runtime.h"

namespace platform {

AssetReference& AssetReference::operator=(const AssetReference& other) {
    // Naming the same GUID again keeps the load that is already held.
    if (other.guid != guid) Release();
    guid = other.guid;
    subObjectName = other.subObjectName;
    return *this;
}

std::string AssetReference::ToText() const {
    return "[" + guid + "]" + (subObjectName.empty() ? "" : "[" + subObjectName + "]");
}

AssetHandle<> AssetReference::Begin() {
    if (!HoldsAsset()) handle = The<KeyedAssets>().Load<Asset>(*this);
    return handle;
}

void AssetReference::Release() {
    if (HoldsAsset()) handle.Release();
    handle = {};
}

void Form<AssetReference>::Read(AssetReference& value, Reader& reader) {
    if (reader.IsNull() || reader.Text().empty()) {
        value = {};
        return;
    }
    const std::string text = reader.Text();
    // A text that is no GUID, such as "menu/kite", is taken as an address and becomes the GUID
    // derived from it, which is also what Write puts out later.
    value = Guid::Parse(text) ? AssetReference(text) : AssetReference::To(text);
    const auto check = Runtime::IsRunning() ? The<NameCheck>().asset : nullptr;
    if (const std::string fault = check ? check(text) : ""; !fault.empty()) reader.Report(fault);
}

void Form<AssetReference>::Write(const AssetReference& value, Writer& writer) {
    writer.Text(value.AssetGuid());
}

}  // namespace platform
