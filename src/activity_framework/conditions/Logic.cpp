/*
 * Supplies conditions built from other conditions or from a simple value. The groups pass Init on
 * to their parts and ask them in order, and since a part may itself be a group, scene data can
 * nest them. The others answer from a constant, a random draw, a shared variable or a flag that is
 * set from outside.
 */
#include "activity_framework/base/Condition.h"
#include "activity_framework/variables/Variables.h"

namespace Olm_Core::Templates::Base::Conditions {

class TrueCondition : public Condition {
    bool IsMet() override { return true; }

    BOOST_DESCRIBE_CLASS(TrueCondition, (Condition), (), (), ())
};

// The common part of AndCondition and OrCondition. Init and Reset reach each part, also those that
// IsMet leaves unasked. Entries are used unchecked, so each must name a condition.
class GroupCondition : public Condition {
public:
    void Init() override {
        for (const auto& condition : _subConditions) condition->Init();
    }
    void Reset() override {
        for (const auto& condition : _subConditions) condition->Reset();
    }

protected:
    static bool IsOneMet(const Ref<Condition>& condition) { return condition->IsMet(); }

    std::vector<Ref<Condition>> _subConditions;  // asked in turn, until the answer is known

private:
    BOOST_DESCRIBE_CLASS(GroupCondition, (Condition), (), (_subConditions), ())
};

class AndCondition : public GroupCondition {
    // Stops at the first part that is not met, so a ChanceCondition after it makes no draw. With
    // no parts it is met.
    bool IsMet() override { return std::ranges::all_of(_subConditions, IsOneMet); }

    BOOST_DESCRIBE_CLASS(AndCondition, (GroupCondition), (), (), ())
};

class OrCondition : public GroupCondition {
    // Stops at the first part that is met. With no parts it is not met.
    bool IsMet() override { return std::ranges::any_of(_subConditions, IsOneMet); }

    BOOST_DESCRIBE_CLASS(OrCondition, (GroupCondition), (), (), ())
};

class NotCondition : public Condition {
    // _condition is used unchecked, here and in IsMet, so the data must name one.
    void Init() override { _condition->Init(); }
    bool IsMet() override { return !_condition->IsMet(); }

    Ref<Condition> _condition;

    BOOST_DESCRIBE_CLASS(NotCondition, (Condition), (), (), (_condition))
};

// Draws anew at each question.
class ChanceCondition : public Condition {
    // With a _chance of 0.25, a draw of 0.1 is met and one of 0.25 is not.
    bool IsMet() override { return The<Random>().Decimal() < _chance; }

    float _chance = 0;  // 0 to 1

    BOOST_DESCRIBE_CLASS(ChanceCondition, (Condition), (), (), (_chance))
};

class BoolVariableCondition : public Condition {
    // A missing variable counts as false.
    bool IsMet() override { return _boolVariable && _boolVariable->GetValue(); }

    Ref<Variables::BoolVariable> _boolVariable;

    BOOST_DESCRIBE_CLASS(BoolVariableCondition, (Condition), (), (), (_boolVariable))
};

// Met when somebody says so.
class ManualCondition : public Condition {
public:
    void SetState(bool isMet) { _isMet = isMet; }

private:
    void Reset() override { _isMet = false; }
    // Asking does not clear the flag: it stays met until SetState(false) or Reset.
    bool IsMet() override { return _isMet; }

    bool _isMet = false;

    BOOST_DESCRIBE_CLASS(ManualCondition, (Condition), (SetState), (), ())
};

// GroupCondition is not listed: it leaves IsMet to its heirs and cannot be created by itself.
PLATFORM_REGISTER(TrueCondition, AndCondition, OrCondition, NotCondition, ChanceCondition,
                  BoolVariableCondition, ManualCondition)

}  // namespace Olm_Core::Templates::Base::Conditions
