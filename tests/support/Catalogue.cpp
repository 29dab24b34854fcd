#include "support/Catalogue.h"

#include "app/flows/MenuFlow.h"
#include "platform/sound/AudioSource.h"

using namespace Olm_Core::EnvCore::Activities;

Catalogue::Catalogue() {
    manners.reset();  // nobody leaves by the exit button, so words are broken off
    WaitForMenu();
    The<World>().Find<Varrow::Tindle::Windows::ActivityMenuWindow>()->Object().SetActive(false);
    The<World>().Find<Varrow::Tindle::Environment::MenuStage>()->Object().SetActive(false);
}

Olm_Core::DataStructures::ReadOnlyList<std::shared_ptr<IActivityInfo>> Catalogue::All() const {
    return The<Assets>().Load<Catalogues::TagActivityCatalogue>("Activities-data-Activity")->Items();
}

IActivityManager& Catalogue::Manager() const {
    return *The<World>().Find<ProjectContext>()->GetContainer().Resolve<IActivityManager>();
}

size_t Catalogue::CountObjects() const {
    return The<World>().CountObjects() - The<World>().FindAll<AudioSource>(Inactive::Included).size();
}
