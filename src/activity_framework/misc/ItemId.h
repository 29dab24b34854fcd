#pragma once

namespace Olm_Core::Templates::Base::Misc {

// What kind of thing an object is, by number.
class ItemId : public Behaviour {
public:
    int32_t id = 0;

private:
    BOOST_DESCRIBE_CLASS(ItemId, (Behaviour), (id), (), ())
};

// The same by name: that of its object, unless the data says otherwise.
class ItemName : public Behaviour {
public:
    std::string itemName;

    void OnWake() override {
        if (_matchObjectName) itemName = Name();
    }

private:
    bool _matchObjectName = true;

    BOOST_DESCRIBE_CLASS(ItemName, (Behaviour), (itemName), (), (_matchObjectName))
};

}  // namespace Olm_Core::Templates::Base::Misc
