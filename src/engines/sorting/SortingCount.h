#pragma once

namespace Fenn::Sorting {

// Shows a number as one of its pictures: the first is that of none.
class SortingCount : public Behaviour {
public:
    void OnWake() override { SetNr(0); }
    void SetNr(int value);

private:
    std::vector<Ref<SceneObject>> numbers;

    BOOST_DESCRIBE_CLASS(SortingCount, (Behaviour), (SetNr), (), (numbers))
};

}  // namespace Fenn::Sorting
