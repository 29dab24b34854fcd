/*
 * Reads facts from command line words and checks that options set their fields, as text or as a
 * number.
 */
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/runtime/Facts.h"

TEST(FactsTest, StartOptionsMaySayOtherwise) {
    const Facts facts =
        Facts::FromSystem({"senses", "--systemLanguage=German", "--platformLevel=7", "--x=1"});
    EXPECT_EQ(facts.systemLanguage, "German");
    EXPECT_EQ(facts.platformLevel, 7);
    // All four words are kept, even the program's name and the option --x.
    EXPECT_EQ(facts.launchArguments.size(), 4u);
    EXPECT_THROW(Facts::FromSystem({"--buildNumber=new"}), FormatError);
}
