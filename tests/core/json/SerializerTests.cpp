/*
 * Sends described records through DefaultJsonSerializer in both directions and compares the text
 * or the values. Day gathers the kinds of member a record can have, and dayAsText is the one form
 * it must be read from and written to. Further tests fix what happens to plain strings, empty or
 * broken text and numbers JSON can't express. The last ones replace the default resolver to choose
 * members, write map keys as pairs or add converters.
 */
#include <gtest/gtest.h>

#include "core/json/ContractResolverFilters.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/json/JsonConverters.h"
#include "platform/description/Register.h"
#include "support/Printers.h"

using namespace Olm_Core::Converter;

namespace {

enum class Wind { Calm, Strong };
BOOST_DESCRIBE_ENUM(Wind, Calm, Strong)

struct IToy {
    virtual ~IToy() = default;
};

// bows can be seen in two ways, as a described private field and as the property Bows. The default
// serializer writes the property, the fields-only filter the field.
class Kite : public IToy {
public:
    float lift = 0.1f;
    int Bows() const { return bows; }
    void SetBows(int count) { bows = count; }

private:
    int bows = 2;
    BOOST_DESCRIBE_CLASS(Kite, (), (lift), (), (bows))
    friend void Mark(Marks<Kite>& marks) { marks.Property<int>("Bows", &Kite::Bows, &Kite::SetBows); }
};
PLATFORM_REGISTER(Kite)

struct Place {
    std::string name;
    BOOST_DESCRIBE_CLASS(Place, (), (name), (), ())
};
PLATFORM_REGISTER(Place)

struct Day {
    std::string owner;
    Place place;
    std::vector<int> counts;
    Dictionary<std::string, double> lengths;
    Dictionary<std::string, int> nothing;
    Wind wind = Wind::Calm;
    Guid id;
    DateTime begun;
    std::optional<int> prize;
    std::shared_ptr<IToy> toy;
    std::shared_ptr<Day> next;

    // The order here is the order in the text, so it has to agree with dayAsText.
    BOOST_DESCRIBE_CLASS(Day, (), (owner, place, counts, lengths, nothing, wind, id, begun, prize, toy, next),
                         (), ())
    friend void Mark(Marks<Day>& marks) { marks(&Day::owner).JsonName("owner_name"); }
};
PLATFORM_REGISTER(Day)

constexpr const char* dayAsText = R"({
  "owner_name": "Zoë",
  "place": {
    "name": "hill"
  },
  "counts": [
    1,
    2
  ],
  "lengths": {
    "tail": 1.5
  },
  "nothing": {},
  "wind": "Strong",
  "id": "0f8fad5b-d9cb-469f-a165-70867728950e",
  "begun": "2024-03-05T14:07:09.045Z",
  "prize": null,
  "toy": {
    "$type": "(anonymous namespace).Kite, Tindle",
    "lift": 0.1,
    "Bows": 5
  },
  "next": null
})";

// Gives the message of the error, or empty text if reading went well.
template <class T>
std::string ErrorOf(const DefaultJsonSerializer& serializer, const std::string& text) {
    try {
        serializer.Deserialize<T>(text);
        return "";
    } catch (const std::exception& error) {
        return error.what();
    }
}

}  // namespace

TEST(SerializerTest, ARecordGoesOutInOneFormAndComesBackEqual) {
    const DefaultJsonSerializer serializer;
    auto day = serializer.Deserialize<std::shared_ptr<Day>>(dayAsText);
    EXPECT_EQ(std::dynamic_pointer_cast<Kite>(day->toy)->Bows(), 5);
    // Reading and writing back must restore the text to the letter, including member order,
    // indentation, explicit nulls and a float written as 0.1 and not with the digits of a double.
    EXPECT_EQ(serializer.Serialize(day), dayAsText);

    // The second visit to the same object is cut off by leaving out the member, not by writing
    // null.
    day->next = day;  // being written already
    EXPECT_EQ(serializer.Serialize(day).find("next"), std::string::npos);
    // Otherwise day would own itself and never be freed.
    day->next = nullptr;

    const std::shared_ptr<IToy> root = day->toy;
    // The type is named for a member declared as an interface, but not for the root.
    EXPECT_EQ(serializer.Serialize(root).find("$type"), std::string::npos);
}

TEST(SerializerTest, TextPassesAsItIs) {
    const DefaultJsonSerializer serializer;
    // Strings skip JSON both ways: no quotes are added, and text that isn't valid JSON comes back
    // untouched.
    EXPECT_EQ(serializer.Serialize("abc"), "abc");
    EXPECT_EQ(serializer.Deserialize<std::string>("{ a"), "{ a");
    EXPECT_EQ(serializer.Serialize(std::shared_ptr<Day>()), "null");
    EXPECT_EQ(serializer.MakePretty(R"({"a":[1,{}]})"), "{\n  \"a\": [\n    1,\n    {}\n  ]\n}");
    // Text that can't be parsed is returned unchanged. The 200,000 open brackets must not exhaust
    // the stack either.
    for (const std::string& odd : {std::string("{ a"), std::string(200'000, '[')})
        EXPECT_EQ(serializer.MakePretty(odd), odd);
}

TEST(SerializerTest, EmptyTextIsNothing) {
    const DefaultJsonSerializer serializer;
    // Empty text becomes null where the target can hold it and stays empty for a string; int and
    // Place have no such value and fail.
    EXPECT_EQ(serializer.Deserialize<std::shared_ptr<Day>>(""), nullptr);
    EXPECT_EQ(serializer.Deserialize<std::optional<int>>(""), std::nullopt);
    EXPECT_EQ(serializer.Deserialize<std::string>(""), "");
    EXPECT_NE(ErrorOf<int>(serializer, ""), "");
    EXPECT_NE(ErrorOf<Place>(serializer, ""), "");
}

TEST(SerializerTest, BadTextIsAnErrorThatCitesNothing) {
    const DefaultJsonSerializer serializer;
    // The word secret stands in turn as a value, a key and a type name, and no message may repeat
    // it. Known types fail too when they don't fit: Place is no IToy, Kite no Place.
    for (const std::string bad : {
             R"({"owner_name": secret)",
             R"({"wind": "secret"})",
             R"({"begun": "secret"})",
             R"({"id": "secret"})",
             R"({"counts": "secret"})",
             R"({"lengths": {"secret": []}})",
             R"({"toy": {"$type": "secret"}})",
             R"({"toy": {"$type": "Place"}})",
             R"({"place": {"$type": "secret"}})",
             R"({"place": {"$type": "Kite"}})",
         }) {
        const std::string error = ErrorOf<Day>(serializer, bad);
        EXPECT_NE(error, "") << bad;
        EXPECT_EQ(error.find("secret"), std::string::npos) << error;
    }
    // $type counts only as the first key; after name it is ignored.
    EXPECT_EQ(ErrorOf<Day>(serializer, R"({"place": {"name": "hill", "$type": "Kite"}})"), "");
    EXPECT_EQ(ErrorOf<Guid>(serializer, "null"), "Expected a non-null value for GUID.");
}

TEST(SerializerTest, NumbersWithoutAJsonFormComeBack) {
    const DefaultJsonSerializer serializer;
    for (const float odd : {INFINITY, -INFINITY})
        EXPECT_EQ(serializer.Deserialize<float>(serializer.Serialize(odd)), odd);
    // NaN is unequal to itself, so == can't be used here.
    EXPECT_TRUE(std::isnan(serializer.Deserialize<double>(serializer.Serialize(double(NAN)))));
}

TEST(ContractResolverTest, FiltersChooseTheMembers) {
    using namespace ContractResolverFilters;
    const auto fields = std::make_shared<SerializeOnlyFieldsContractResolverFilter>();
    const auto write = [](const ContractResolver& resolver, const auto& value) {
        return DefaultJsonSerializer(resolver, {}, {}).Serialize(value);
    };
    // Without a filter to admit them, no members are written.
    EXPECT_EQ(write(MultipleFilterContractResolver({}), Kite()), "{}");
    EXPECT_EQ(write(MultipleFilterContractResolver({fields}), Kite()), R"({"lift":0.1,"bows":2})");

    const std::map<Wind, int> days = {{Wind::Strong, 3}};
    const ComplexKeyDictionarySerializingContractResolver pairs({}, {fields});
    // Enum keys turn the map into a list of pairs, with Strong as its number 1. String keys keep
    // the object form, and the default serializer reads the pairs back.
    EXPECT_EQ(write(pairs, days), R"([{"Key":1,"Value":3}])");
    EXPECT_EQ(write(pairs, std::map<std::string, int>{{"a", 1}}), R"({"a":1})");
    EXPECT_EQ((DefaultJsonSerializer().Deserialize<std::map<Wind, int>>(write(pairs, days))), days);
}

TEST(JsonConvertersTest, VectorsAreOneText) {
    using namespace JsonConverters;
    const DefaultJsonSerializer serializer(
        CachedConvertersContractResolver(
            {std::make_shared<Vector3Converter>(), std::make_shared<Color32Converter>(),
             std::make_shared<QuaternionConverter>()},
            {}),
        {}, {});
    EXPECT_EQ(serializer.Serialize(Vector3(1.5f, -2, 0)), R"("1.5,-2,0")");
    EXPECT_EQ(serializer.Serialize(Colour32{255, 128, 0, 255}), R"("255,128,0,255")");
    // Surplus numbers are ignored, but too few are an error, as for the quaternion below.
    EXPECT_EQ(serializer.Deserialize<Vector3>(R"("1,2,3,4")"), Vector3(1, 2, 3));
    EXPECT_EQ(serializer.Deserialize<Colour32>("null"), (Colour32{0, 0, 0, 0}));
    EXPECT_EQ(ErrorOf<Quaternion>(serializer, R"("1,2")"), "Can't Read Quaternion from Json");
    // 256 does not fit into a byte and is refused, not wrapped to 0.
    EXPECT_NE(ErrorOf<Colour32>(serializer, R"("256,0,0,0")"), "");
}
