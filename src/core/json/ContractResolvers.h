#pragma once

#include <functional>
#include <memory>
#include <typeindex>
#include <vector>

#include "platform/description/Converter.h"
#include "platform/description/Type.h"

// Which members of a record take part in JSON, and who converts which type.

namespace Olm_Core::Converter {

using MemberList = std::vector<const Member*>;

// A converter that knows all its types, so that a table can hold it.
class ICachableConcreteJsonConverter : public platform::Converter {
public:
    virtual const std::vector<std::type_index>& ConvertableTypes() const = 0;
    bool Converts(const std::type_info& type) const override;
};

// The standard rules: public members, and private ones that were given a JSON name.
class ContractResolver {
public:
    virtual ~ContractResolver() = default;

    virtual std::function<MemberList(const Type&)> Members() const;
    virtual std::vector<std::shared_ptr<const platform::Converter>> Converters() const { return {}; }
    virtual bool WritesComplexKeysAsPairs() const { return false; }
};

class IContractResolverFilter {
public:
    virtual ~IContractResolverFilter() = default;
    virtual MemberList GetSerializableMembers(const Type& objectType, MemberList initial) const = 0;
};

using Filters = std::vector<std::shared_ptr<const IContractResolverFilter>>;

// Members as a chain of filters leaves them; it starts with none.
class MultipleFilterContractResolver : public ContractResolver {
public:
    explicit MultipleFilterContractResolver(Filters filters) : filters(std::move(filters)) {}
    std::function<MemberList(const Type&)> Members() const override;

private:
    Filters filters;
};

// And a table of converters; of two for one type the later one counts.
class CachedConvertersContractResolver : public MultipleFilterContractResolver {
public:
    using CachedConverters = std::vector<std::shared_ptr<const ICachableConcreteJsonConverter>>;

    CachedConvertersContractResolver(CachedConverters converters, Filters filters)
        : MultipleFilterContractResolver(std::move(filters)), converters(std::move(converters)) {}
    std::vector<std::shared_ptr<const platform::Converter>> Converters() const override {
        return {converters.rbegin(), converters.rend()};
    }

private:
    CachedConverters converters;
};

// And maps whose keys are neither text nor numbers as lists of {"Key": …, "Value": …}.
class ComplexKeyDictionarySerializingContractResolver : public CachedConvertersContractResolver {
public:
    using CachedConvertersContractResolver::CachedConvertersContractResolver;
    bool WritesComplexKeysAsPairs() const override { return true; }
};

}  // namespace Olm_Core::Converter
