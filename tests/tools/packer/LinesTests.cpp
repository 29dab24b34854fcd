#include <gtest/gtest.h>

#include "platform/locales/Locales.h"
#include "support/PackedContent.h"

using namespace platform;

TEST(LinesTest, SpokenLinesBecomeATableOfTheLocales) {
    TestApp app;
    PackedContent content;
    content.Put("Locales.json",
                R"({"$type": "LocaleSettings", "locales": [{"code": "en"}, {"code": "de"}]})");
    content.Put("zoo/folder.json", R"({"bundle": "zoo", "address": "path"})");
    content.Put("zoo/lines.json", R"({"table": "ZooVoice", "lines": {
        "roar": {"en": "Roar!", "de": "Brüll!"}, "purr": {"en": "Purr.", "de": "Schnurr."}}})");
    content.Put("zoo/en/roar.ogg", "");
    content.Put("zoo/de/roar.ogg", "");
    content.Put("zoo/de/purr.ogg", "");
    content.Pack();
    The<KeyedAssets>().SetRuntimePath(content.Output());
    const auto table = The<Locales>().FindAssetTable("ZooVoice");
    ASSERT_TRUE(table);
    EXPECT_EQ(table->Find("roar")->RuntimeKey(), Guid::FromName("zoo/en/roar").ToText());
    EXPECT_EQ(table->Find("purr"), nullptr);  // not spoken in English yet
}
