#pragma once

namespace Olm_Core::Templates::Base::Operations {

// The number by which a switch chooses.
class SwitchValueProvider : public Behaviour {
public:
    virtual int32_t GetValue() = 0;

private:
    BOOST_DESCRIBE_CLASS(SwitchValueProvider, (Behaviour), (), (), ())
};

}  // namespace Olm_Core::Templates::Base::Operations
