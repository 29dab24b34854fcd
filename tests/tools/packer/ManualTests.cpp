#include <gtest/gtest.h>

#include "platform/base/Files.h"
#include "platform/description/Register.h"
#include "platform/objects/Behaviour.h"
#include "support/TestApp.h"
#include "tools/packer/Manual.h"

using namespace platform;

namespace {

enum class Wind { Still, Brisk };
BOOST_DESCRIBE_ENUM(Wind, Still, Brisk)

struct Ribbon {
    Colour colour;
    BOOST_DESCRIBE_CLASS(Ribbon, (), (colour), (), ())
};

class PaperKite : public Behaviour {
public:
    void Pull(float) {}

    Wind wind = Wind::Brisk;
    float lift = 2.5f;
    Ref<Transform> hand;
    std::vector<Ribbon> ribbons;
    BOOST_DESCRIBE_CLASS(PaperKite, (Behaviour), (wind, lift, hand, ribbons, Pull), (), ())
};
PLATFORM_REGISTER(PaperKite)

}  // namespace

TEST(ManualTest, ExplainsATypeInTheWordsOfItsSource) {
    const TestApp app;
    const TestFolder source;
    WriteFile(source.Path() / "toys/OtherKite.h",
              "// Of silk.\nclass PaperKite {\n    int tail;  // long\n};\n");
    WriteFile(source.Path() / "toys/PaperKite.h", R"(#pragma once

// Flies over the meadow.
class PaperKite : public Behaviour {
    void Pull(float strength);

    Wind wind = Wind::Brisk;
    float lift = 2.5f;  // units, and more of them
                        // on a hill
    // Who holds it.
    Ref<Transform> hand;
    std::vector<Ribbon> ribbons;
};
)");
    EXPECT_EQ(packer::Explain(Registry::Get("PaperKite"), source.Path()), R"(PaperKite
Flies over the meadow.

  wind     "Brisk"         one of Still, Brisk
  lift     2.5             units, and more of them on a hill
  hand     Transform       Who holds it.
  ribbons  list of Ribbon
  enabled  true

Events can call: Pull (float), SetEnabled (bool), Destroy

Ribbon

  colour  "#FFFFFF"
)");
}
