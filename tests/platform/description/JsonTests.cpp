#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "support/Printers.h"

namespace {

enum class Taste { Sweet, Sour };
BOOST_DESCRIBE_ENUM(Taste, Sweet, Sour)

class Fruit {
public:
    virtual ~Fruit() = default;
    float weight = 0.1f;
    BOOST_DESCRIBE_CLASS(Fruit, (), (weight), (), ())
};
PLATFORM_REGISTER(Fruit)

class Apple : public Fruit {
public:
    Taste taste = Taste::Sour;
    BOOST_DESCRIBE_CLASS(Apple, (Fruit), (taste), (), ())
};
PLATFORM_REGISTER(Apple)

struct Basket {
    std::string owner;
    std::shared_ptr<Fruit> best;
    std::vector<std::optional<int>> counts;
    std::map<Taste, Guid> marks;
    DateTime packed;
    std::shared_ptr<Basket> inner;
    Json anything;

    BOOST_DESCRIBE_CLASS(Basket, (), (owner, best, counts, marks, packed, inner, anything), (), ())
    friend void Mark(Marks<Basket>& basket) { basket(&Basket::owner).JsonName("owner_name"); }
};

}  // namespace

TEST(JsonTest, ARecordGoesOutAndComesBack) {
    const std::string text =
        R"({"owner_name":"Zoë","best":{"$type":"(anonymous namespace).Apple, Tindle","taste":1,"weight":0.1},)"
        R"("counts":[1,null],"marks":{"Sour":"0f8fad5b-d9cb-469f-a165-70867728950e"},)"
        R"("packed":"2024-03-05T14:07:09.045Z","inner":null,"anything":{"b":[1,2.5],"a":null}})";
    const Basket basket = ReadJsonAs<Basket>(text);
    EXPECT_EQ(dynamic_cast<Apple&>(*basket.best).taste, Taste::Sour);
    EXPECT_EQ(WriteJsonOf(basket), text);
}

TEST(JsonTest, WhatIsBeingWrittenAlreadyIsLeftOut) {
    const auto basket = std::make_shared<Basket>();
    basket->inner = basket;
    EXPECT_EQ(WriteJsonOf(basket).find("inner"), std::string::npos);
    basket->inner = nullptr;
}

TEST(JsonTest, BadTextNeverCrashes) {
    const std::pair<std::string, std::string> cases[] = {
        {"[1,\n 2,, 3]", "line 2, column 4: this is no JSON"},
        {std::string(200'000, '['), "The JSON text is nested too deeply."},
        {R"({"counts": [1, "x"]})", "counts[1]: a whole number is expected"},
        {R"({"best": {"$type": "DateTime"}})", "best: there is no type 'DateTime'"},
        {R"({"best": {"$type": "Vector2"}})", "best: 'Vector2' does not fit here"},
        {R"({"marks": {"Sour": null}})", "Expected a non-null value for GUID."},
        {R"({"inner": {"$type": "Vector2"}})", "inner: 'Vector2' does not fit here"},
    };
    for (const auto& [text, message] : cases) {
        try {
            ReadJsonAs<Basket>(text);
            ADD_FAILURE() << message;
        } catch (const FormatError& error) {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
    }
}

TEST(DateTimeTest, ReadsEveryIsoFormAndWritesOne) {
    const std::pair<const char*, const char*> cases[] = {
        {"2024-03-05T14:07:09.045Z", "2024-03-05T14:07:09.045Z"},
        {"2024-03-05T14:07:09.0451234+02:00", "2024-03-05T12:07:09.045Z"},
        {"2024-03-05T14:07:09", "2024-03-05T14:07:09.000Z"},
        {"5.3.2024 14:07", "2024-03-05T14:07:00.000Z"},
        {"2024-02-30", ""},
        {"soon", ""},
    };
    for (const auto& [text, iso] : cases) {
        const std::optional<DateTime> date = DateTime::Parse(text);
        EXPECT_EQ(date ? date->ToIsoText() : "", iso) << text;
    }
    EXPECT_EQ(DateTime().ToIsoText(), "0001-01-01T00:00:00.000Z");
}
