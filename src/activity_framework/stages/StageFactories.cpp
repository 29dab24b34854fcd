/*
 * Makes stages by copying a template below the factory's own object. The factories differ in how
 * they choose: by level number with a fallback, at random, or by handing the call to the inner
 * factory of the current difficulty. UpgradeGameDifficultyOperation moves that difficulty up,
 * which changes the factory that later calls reach but not the stages already made.
 */
#include "activity_framework/base/Operation.h"
#include "activity_framework/stages/StageFactory.h"

namespace Olm_Core::Templates::Base {

namespace StagesFactories {

Ref<Stage> StageFactory::MakeFrom(const std::shared_ptr<Template>& original) {
    if (!original) throw StateError(NameOf(this) + " has no template for this level");
    const auto stage = _diContainer->Copy(original->Root(), {.parent = &Object()})->Find<Stage>();
    if (!stage) throw StateError(fmt::format("The template '{}' is no stage", original->Root().Name()));
    return stage;
}

Ref<Stage> TemplateStageFactory::Create(int32_t level) {
    // With three templates, levels 0 to 2 have their own, while -1 and 3 take the default one. A
    // null entry in the list does not fall back: MakeFrom throws for it.
    const bool hasOwn = level >= 0 && size_t(level) < _levelsTemplates.size();
    return MakeFrom(hasOwn ? _levelsTemplates[size_t(level)] : _defaultLevelTemplate);
}

// Any of them, but never the same twice running while there are others.
class RandomStageFactory : public StageFactory {
    Ref<Stage> Create(int32_t) override {
        const auto count = int(_levelsTemplates.size());
        if (count == 0) throw StateError(NameOf(this) + " has no levels");
        // On the first draw, or with a single template, there is nothing to avoid, so the whole
        // list is open.
        if (_lastRandomIndex < 0 || count == 1) {
            _lastRandomIndex = The<Random>().Whole(0, count);
        } else {
            const int other = The<Random>().Whole(0, count - 1);
            // Drawing from one fewer and stepping over the last index avoids a repeat without
            // drawing again. With four templates and a last index of 1, a draw of 0 stays 0, while
            // 1 and 2 become 2 and 3.
            _lastRandomIndex = other < _lastRandomIndex ? other : other + 1;
        }
        return MakeFrom(_levelsTemplates[size_t(_lastRandomIndex)]);
    }

    std::vector<std::shared_ptr<Template>> _levelsTemplates;
    int32_t _lastRandomIndex = -1;

    BOOST_DESCRIBE_CLASS(RandomStageFactory, (StageFactory), (), (), (_levelsTemplates))
};

// Has a factory for each difficulty, the easiest first.
class DifficultyGroupedStageFactory : public StageFactory {
public:
    void UpgradeDifficulty() {
        // Stops at the last factory: with three of them the level goes 0, 1, 2 and stays 2. Adding
        // on the left keeps an empty list from wrapping the unsigned size.
        if (_difficultyLevel + 1 < _stageFactories.size()) ++_difficultyLevel;
    }

private:
    Ref<Stage> Create(int32_t level) override { return Current().Create(level); }
    void Dispose(Stage& stage) override { Current().Dispose(stage); }

    StageFactory& Current() const {
        if (_stageFactories.empty()) throw StateError(NameOf(this) + " has no stage factories");
        // UpgradeDifficulty keeps the index below the size, so testing for an empty list is enough
        // here.
        return *_stageFactories[_difficultyLevel];
    }

    std::vector<Ref<StageFactory>> _stageFactories;
    size_t _difficultyLevel = 0;

    BOOST_DESCRIBE_CLASS(DifficultyGroupedStageFactory, (StageFactory), (UpgradeDifficulty), (),
                         (_stageFactories))
};

PLATFORM_REGISTER(TemplateStageFactory, RandomStageFactory, DifficultyGroupedStageFactory)

}  // namespace StagesFactories

namespace Operations {

class UpgradeGameDifficultyOperation : public Operation {
    void Do() override {
        if (_difficultyGroupedStage) _difficultyGroupedStage->UpgradeDifficulty();
    }

    Ref<StagesFactories::DifficultyGroupedStageFactory> _difficultyGroupedStage;

    BOOST_DESCRIBE_CLASS(UpgradeGameDifficultyOperation, (Operation), (), (), (_difficultyGroupedStage))
};

PLATFORM_REGISTER(UpgradeGameDifficultyOperation)

}  // namespace Operations

}  // namespace Olm_Core::Templates::Base
