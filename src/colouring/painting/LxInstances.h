#pragma once

#include <algorithm>
#include <vector>

namespace Smearcore {

// The enabled components of a kind, in the order in which they were enabled: The<LxInstances<LxMask>>().
template <class T>
class LxInstances {
public:
    void Add(T& one) { all.push_back(&one); }
    void Remove(T& one) {
        const auto place = std::ranges::find(all, &one);
        if (place == all.end()) return;
        if (walks > 0)
            *place = nullptr;
        else
            all.erase(place);
    }

    bool IsEmpty() const { return std::ranges::count(all, nullptr) == std::ptrdiff_t(all.size()); }

    // Any of them may come and go meanwhile.
    template <class Visit>
    void ForEach(Visit visit) {
        const Walk walk(*this);
        for (size_t i = 0, count = all.size(); i < count; ++i)
            if (all[i]) visit(*all[i]);
    }

private:
    struct Walk {
        explicit Walk(LxInstances& instances) : instances(instances) { ++instances.walks; }
        ~Walk() {
            if (--instances.walks == 0) std::erase(instances.all, nullptr);
        }
        LxInstances& instances;
    };

    std::vector<T*> all;
    int walks = 0;
};

}  // namespace Smearcore
