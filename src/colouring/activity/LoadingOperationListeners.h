#pragma once

#include "platform/ui/Button.h"

namespace Activities::Coloring {

// Hears when a page begins to load, and when it is there.
class ILoadingOperationListener {
public:
    virtual ~ILoadingOperationListener() = default;
    virtual void OnLoadingStateChanged(bool isLoading) = 0;
};

// Lets the button on its object rest meanwhile.
class ButtonInteractableStateChanger : public Behaviour, public ILoadingOperationListener {
public:
    void OnLoadingStateChanged(bool isLoading) override {
        if (const Ref<Button> button = Object().Find<Button>()) button->SetInteractable(!isLoading);
    }

private:
    BOOST_DESCRIBE_CLASS(ButtonInteractableStateChanger, (Behaviour), (), (), ())
};

}  // namespace Activities::Coloring
