/*
 * Compares the number of an identifier, handed over at run time, with a list from the scene data.
 * The condition keeps the identifier and not its number, so a changed Id() counts at the next
 * question.
 */
#pragma once

#include "activity_framework/base/Condition.h"

namespace Olm_Core::Templates::Base::Id {

class IIdentifier {
public:
    virtual ~IIdentifier() = default;
    virtual int32_t Id() const = 0;
};

// Whether the identifier that somebody has set is one of these.
class CompareIdCondition : public Conditions::Condition {
public:
    void SetIdToCompare(Ref<IIdentifier> identifier) { _identifier = std::move(identifier); }

    // With the list 3 and 7, an Id() of 7 is met and 4 is not. Without an identifier, or with an
    // empty list, it is not met.
    bool IsMet() override {
        return _identifier && std::ranges::find(_compareWithId, _identifier->Id()) != _compareWithId.end();
    }

private:
    std::vector<int32_t> _compareWithId;
    Ref<IIdentifier> _identifier;

    BOOST_DESCRIBE_CLASS(CompareIdCondition, (Conditions::Condition), (), (), (_compareWithId))
};

}  // namespace Olm_Core::Templates::Base::Id
