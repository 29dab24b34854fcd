/*
 * Holds a typed value that components reach either directly, through Variable<T>, or through
 * IVariable as a std::any, without knowing its type. GetAny and SetAny share one convention: an
 * empty any stands for a reference to nothing.
 */
#pragma once

#include <any>

namespace Olm_Core::Templates::Base::Variables {

// A value with a name, which components of an activity share.
class IVariable {
public:
    virtual ~IVariable() = default;
    virtual const std::string& Name() const = 0;
    virtual std::any GetAny() const = 0;  // empty for a reference to nothing
    virtual void SetAny(const std::any& value) = 0;
};

template <class T>
class Variable : public Behaviour, public IVariable {
public:
    const std::string& Name() const override { return _name; }

    const T& GetValue() const { return _value; }
    void SetValue(T value) { _value = std::move(value); }

    std::any GetAny() const override {
        if constexpr (isReference)
            if (!_value) return {};
        return _value;
    }

    void SetAny(const std::any& value) override {
        // The type must be exactly T, with no conversion: a float offered to a Variable<int32_t>
        // ends in the ArgumentError below.
        if (const T* const fitting = std::any_cast<T>(&value)) return SetValue(*fitting);
        if (value.has_value())
            throw ArgumentError(fmt::format("'{}' is no variable for a {}", _name, TypeName(value.type())));
        // An empty any clears a reference or a string; a number or a bool has no such state, so
        // this throws and the old value stays.
        if constexpr (!isReference && !std::is_same_v<T, std::string>)
            throw NullReferenceError(fmt::format("'{}' needs a value", _name));
        SetValue({});
    }

private:
    // A type counts as a reference if it has Life(), as Ref does.
    static constexpr bool isReference = requires(const T& value) { value.Life(); };

    std::string _name;
    T _value{};

    BOOST_DESCRIBE_CLASS(Variable, (Behaviour), (SetValue), (), (_name, _value))
    friend void Mark(Marks<Variable>& marks) { marks(&Variable::_value).Formerly("_variable"); }
};

}  // namespace Olm_Core::Templates::Base::Variables
