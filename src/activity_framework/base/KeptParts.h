#pragma once

namespace Olm_Core::Templates::Base {

// What starts when its object goes still plays to its end: from then on, whoever plays or asks other
// components keeps them as long as himself.
class KeptParts {
public:
    template <class... T>
    void Keep(Ref<T>&... parts) {
        (KeepOne(parts), ...);
    }

private:
    template <class T>
    void KeepOne(Ref<T>& part) {
        if (!part) return;
        _parts.push_back(part->shared_from_this());
        part = Ref<T>(part.Get(), _parts.back());
    }

    std::vector<std::shared_ptr<Living>> _parts;
};

}  // namespace Olm_Core::Templates::Base
