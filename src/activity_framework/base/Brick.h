#pragma once

namespace Olm_Core::Templates::Base {

// What scenes put together in their data. Whatever starts when its object goes still plays to its end: from
// then on a brick keeps the operations and conditions that its fields name as long as itself.
class Brick : public Behaviour {
public:
    void OnDestroy() override;

protected:
    // For those that lie deeper in its fields, or are of another kind.
    template <class T>
    void Keep(Ref<T>& part) {
        if (!part) return;
        _kept.push_back(part->shared_from_this());
        part = Ref<T>(part.Get(), _kept.back());
    }

private:
    template <class T>
    void KeepAll();

    std::vector<std::shared_ptr<Living>> _kept;

    BOOST_DESCRIBE_CLASS(Brick, (Behaviour), (), (), ())
};

}  // namespace Olm_Core::Templates::Base
