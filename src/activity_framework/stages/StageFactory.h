/*
 * Declares the contract of the stage factories: a caller gets a stage from Create and hands it
 * back to Dispose, while MakeFrom does the copying for those that work from templates.
 */
#pragma once

#include "activity_framework/stages/Stage.h"
#include "platform/scenes/Template.h"

namespace Olm_Core::Templates::Base::StagesFactories {

using Stages::Stage;

// Makes the stage of each level.
class StageFactory : public Behaviour {
public:
    virtual Ref<Stage> Create(int32_t level) = 0;
    // Takes away the whole object that the stage sits on, not the stage alone.
    virtual void Dispose(Stage& stage) { stage.Object().Destroy(); }

protected:
    // Throws a StateError for a null template or one without a stage, so callers need not test the
    // result.
    Ref<Stage> MakeFrom(const std::shared_ptr<Template>& original);  // below its own object

private:
    Service<Container> _diContainer;

    BOOST_DESCRIBE_CLASS(StageFactory, (Behaviour), (), (), (_diContainer))
};

class TemplateStageFactory : public StageFactory {
public:
    Ref<Stage> Create(int32_t level) override;

protected:
    // Indexed by level, starting at 0.
    std::vector<std::shared_ptr<Template>> _levelsTemplates;

private:
    std::shared_ptr<Template> _defaultLevelTemplate;  // of levels that have none

    BOOST_DESCRIBE_CLASS(TemplateStageFactory, (StageFactory), (), (_levelsTemplates),
                         (_defaultLevelTemplate))
};

}  // namespace Olm_Core::Templates::Base::StagesFactories
