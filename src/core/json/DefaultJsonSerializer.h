#pragma once

#include <memory>
#include <vector>

#include "core/json/ContractResolvers.h"
#include "core/json/IDataSerializer.h"
#include "platform/description/Json.h"

namespace Olm_Core::Converter {

// The app's JSON: indented, null members written, enumerations by name, and "$type" as first member where a
// value's type differs from the declared one.
class DefaultJsonSerializer : public IPrettySerializer {
public:
    struct Settings {
        ReadingRules reading;
        WritingRules writing;
        JsonLayout layout = JsonLayout::Compact;
    };
    using Converters = std::vector<std::shared_ptr<const platform::Converter>>;

    static Settings CreateDefaultSettings();

    // As the app uses it.
    DefaultJsonSerializer();

    // The resolver's own converters come before those given here.
    DefaultJsonSerializer(const ContractResolver& contractResolver, const Converters& converters,
                          Settings settings);

    using IDataSerializer::Deserialize;
    using IDataSerializer::Serialize;
    using IPrettySerializer::SerializePretty;
    std::string Serialize(const void* value, const ValueForm& form) const override;
    void Deserialize(void* value, const ValueForm& form, std::string_view data) const override;
    std::string SerializePretty(const void* value, const ValueForm& form) const override;
    std::string MakePretty(std::string serializedData) const override;

private:
    std::string Write(const void* value, const ValueForm& form, JsonLayout layout) const;

    Settings settings;
};

}  // namespace Olm_Core::Converter
