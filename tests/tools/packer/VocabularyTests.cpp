#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/objects/Behaviour.h"
#include "support/TestApp.h"
#include "tools/packer/Vocabulary.h"

using testing::HasSubstr;

namespace {

struct IFlyer {
    virtual ~IFlyer() = default;
};

enum class Mood { Calm, Merry };
BOOST_DESCRIBE_ENUM(Mood, Calm, Merry)

struct Gust {
    Mood mood = Mood::Calm;
    BOOST_DESCRIBE_CLASS(Gust, (), (mood), (), ())
};

class BoxKite : public Behaviour, public IFlyer {
public:
    void Pull(float) {}

    std::vector<Gust> gusts;
    BOOST_DESCRIBE_CLASS(BoxKite, (Behaviour), (gusts, Pull), (), ())
    friend void Mark(Marks<BoxKite>& marks) { marks(&BoxKite::gusts).Formerly("winds"); }
};

}  // namespace

// Whatever is missing here could change without data being checked anew.
TEST(VocabularyTest, HoldsAllThatDecidesWhetherDataFits) {
    const TestApp app;
    const std::string words = packer::VocabularyOf(std::array{&TypeOf<BoxKite>()});
    for (const char* const part :
         {"BoxKite", "IFlyer", " gusts|winds", " enabled", "Pull( f", " mood", ": Calm, Merry"})
        EXPECT_THAT(words, HasSubstr(part));
}
