/*
 * Drives one ConfirmationPopupViewController, loaded from a scene given as text, through
 * replacing, closing and answering, and reads the outcome from its two labels, its object's active
 * flag and the callbacks. The object starts inactive, so it takes a call on the controller to
 * bring it up.
 */
#include <gtest/gtest.h>

#include "core/popups/PopupViewController.h"
#include "support/TestApp.h"

using namespace Fenn::Foundation::Popup;

TEST(PopupTest, ACallbackMayShowTheNextPopup) {
    TestApp app;
    app.Put("popup.scene", R"({"objects": [{"name": "Popup", "active": false,
        "components": [{"$type": "ConfirmationPopupViewController", "title": "./Title", "body": "./Body"}],
        "children": [{"name": "Title", "rect": {}, "components": [{"$type": "Label"}]},
                     {"name": "Body", "rect": {}, "components": [{"$type": "Label"}]}]}]})");
    app.Open("popup");
    const auto object = app.World().Scenes().front()->Roots().front();
    const auto popup = object->Find<ConfirmationPopupViewController>();

    popup->Show({"Old", "version"}, [] { ADD_FAILURE() << "This popup was replaced."; });
    // Close runs this callback, which shows a third message. Close must not hide the object
    // afterwards, so it is still active with the body "again" until the second Close.
    popup->Show({"New", "version"}, [&] { popup->Show({"And", "again"}); });
    EXPECT_EQ(object->FindChild("Title")->Find<Label>()->Text(), "New");
    popup->Close();
    EXPECT_TRUE(object->IsActive());
    EXPECT_EQ(object->FindChild("Body")->Find<Label>()->Text(), "again");
    popup->Close();
    EXPECT_FALSE(object->IsActive());

    std::string answers;
    const auto tell = [&](bool confirmed) { answers += confirmed ? "yes " : "no "; };
    popup->ShowConfirmation({"Really", "?"}, tell);
    popup->Confirm();
    popup->ShowConfirmation({"Really", "?"}, tell);
    popup->Cancel();
    EXPECT_EQ(answers, "yes no ");
}
