#pragma once

#include "core/json/ContractResolvers.h"

// Links for the chain of a `MultipleFilterContractResolver`. `SerializeOnlyFields…` begins it: the others
// only take members away.

namespace Olm_Core::Converter::ContractResolverFilters {

// All fields, private ones and those of the bases included, but no callbacks.
class SerializeOnlyFieldsContractResolverFilter : public IContractResolverFilter {
public:
    MemberList GetSerializableMembers(const Type& objectType, MemberList initial) const override;
};

// Without members that carry a mark of one of these types.
class IgnoreContractResolverFilter : public IContractResolverFilter {
public:
    explicit IgnoreContractResolverFilter(std::vector<std::type_index> ignoreAttrs)
        : ignoreAttrs(std::move(ignoreAttrs)) {}
    MemberList GetSerializableMembers(const Type& objectType, MemberList initial) const override;

private:
    std::vector<std::type_index> ignoreAttrs;
};

// Without services and what is marked as not in JSON.
class IgnoreInjectsContractResolverFilter : public IContractResolverFilter {
public:
    MemberList GetSerializableMembers(const Type& objectType, MemberList initial) const override;
};

// Without fields that refer to objects, components and assets, or lists of such.
class RemoveEngineObjectsContractResolverFilter : public IContractResolverFilter {
public:
    explicit RemoveEngineObjectsContractResolverFilter(bool verbose) : verbose(verbose) {}
    MemberList GetSerializableMembers(const Type& objectType, MemberList initial) const override;

private:
    bool verbose;  // logs an error when it has removed some
};

class VerboseRemoveEngineObjectsContractResolverFilter : public RemoveEngineObjectsContractResolverFilter {
public:
    VerboseRemoveEngineObjectsContractResolverFilter() : RemoveEngineObjectsContractResolverFilter(true) {}
};

class SilentRemoveEngineObjectsContractResolverFilter : public RemoveEngineObjectsContractResolverFilter {
public:
    SilentRemoveEngineObjectsContractResolverFilter() : RemoveEngineObjectsContractResolverFilter(false) {}
};

}  // namespace Olm_Core::Converter::ContractResolverFilters
