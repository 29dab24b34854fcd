/*
 * Declares the converter that stores asset references as JSON; both directions get an untyped
 * pointer, which must point to an AssetReference.
 */
#pragma once

#include "core/json/ContractResolvers.h"

namespace Olm_Core::Converter::JsonConverters {

// {"AssetGUID": "0f8fad5b-…", "SubObjectName": null}
class AssetReferenceJsonConverter : public ICachableConcreteJsonConverter {
public:
    const std::vector<std::type_index>& ConvertableTypes() const override;
    void Read(void* value, Reader& reader) const override;
    void Write(const void* value, Writer& writer) const override;
};

}  // namespace Olm_Core::Converter::JsonConverters
