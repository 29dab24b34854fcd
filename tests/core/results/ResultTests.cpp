/*
 * Checks the value types that carry errors, optional values and read-only views, and the retry
 * helper built on them. An exception thrown inside Result::Map becomes an entry in the result's
 * Errors, which later steps pass on. DoWithRetry draws the line between the two kinds of failure:
 * a thrown exception is tried again, a returned failed Result is final.
 */
#include <gtest/gtest.h>

#include "core/results/Option.h"
#include "core/results/ReadOnlyCollections.h"
#include "core/results/ResultUtils.h"
#include "support/TestApp.h"

using namespace Olm_Core::EnvCore::Utils::ResultOptionTool;
using Olm_Core::DataStructures::ReadOnlyDictionary;
using Olm_Core::DataStructures::ReadOnlyList;

TEST(ErrorsTest, CopiesShareOneListThatPlusAddsTo) {
    const Errors none;
    const Errors first(std::make_shared<Error>("a"));
    const Errors copy = first;
    // Plus changes the list on its left even though first is const, so the copy sees "b" without
    // the sum being kept. Only the UserFriendlyException shows up in the user-friendly text.
    first + std::make_shared<UserFriendlyException>("b");
    EXPECT_EQ(copy.ToString(), "a\nb\n");
    EXPECT_EQ(copy.ToUserFriendlyString(), "b\n");

    // The shared list is added to itself and grows from two entries to four. The later "c" goes
    // only to the list of twice, so the copy stays at four.
    const Errors twice = first + first;
    EXPECT_EQ(copy.ToString(), "a\nb\na\nb\n");
    twice + std::make_shared<Error>("c");  // has a list of its own
    EXPECT_EQ(copy.Entries().size(), 4u);

    // An Errors made without an entry has no list to share, so adding to it leaves it empty.
    none + std::make_shared<Error>("c");
    EXPECT_EQ(none.ToString(), "");
    EXPECT_EQ((none + none).ToString(), "");
}

TEST(ResultTest, AnErrorStaysWhatWasThrown) {
    // Map catches the exception and keeps its type, which Any can then ask for. Further Map calls
    // skip their function, and MapToValue falls back to the default, 0.
    const Result<int> size = Result<std::string>("kite").Map(
        [](const std::string&) -> int { throw UserFriendlyException("Too far."); });
    std::shared_ptr<const Error> found;
    EXPECT_TRUE(size.Errors().Any(found));
    EXPECT_STREQ(found->what(), "Too far.");
    EXPECT_TRUE(size.Errors().Any<UserFriendlyException>());
    EXPECT_FALSE(size.Errors().Any<FormatError>());
    EXPECT_EQ(size.Map([](int) { return 1; }).Errors().ToString(), "Too far.\n");
    EXPECT_EQ(size.MapToValue([](int) { return 1; }), 0);
}

TEST(ResultTest, EndsAsSuccessOrFailure) {
    // A default Result is a failure; success has to be stated. A plain string is taken as the
    // value, so the "no" four lines down is a success.
    EXPECT_FALSE(Result<>());
    EXPECT_TRUE(Result<>::Success());
    EXPECT_EQ(Result<>::Fail("no").Errors().ToString(), "no\n");
    EXPECT_FALSE(Result<std::string>::Fail("no"));
    EXPECT_TRUE(Result<std::string>("no"));

    // A null pointer counts as a value until NotNull turns it into a failure.
    const Result<std::shared_ptr<int>> missing = nullptr;
    EXPECT_TRUE(missing);
    EXPECT_FALSE(missing.NotNull());

    std::string told;
    Result<int>(Error("wind")).OnSuccess([&](int) { told += "good"; }).OnError([&](const Errors& errors) {
        told += errors.ToString();
    });
    Result<int, std::string>::Fail("rain").OnFail([&](const std::string& error) { told += error; });
    EXPECT_EQ(told, "wind\nrain");
    EXPECT_EQ((Fenn::Foundation::Result<int, std::string>::Error("snow").ErrorValue()), "snow");
}

TEST(OptionTest, HoldsAlsoAnEmptyReference) {
    EXPECT_TRUE(Option<std::shared_ptr<int>>(nullptr));
    std::string told;
    Option<int>().Some([&](int) { told += "some"; }).None([&] { told += "none"; });
    EXPECT_EQ(told, "none");
}

TEST(ReadOnlyCollectionsTest, ShowWhatTheirOwnerHas) {
    std::vector<int> owned = {1, 2};
    const ReadOnlyList<int> view = owned;
    // The view refers to the vector and does not copy it, so it sees the third element. Index 3 is
    // then the first one out of range.
    owned.push_back(3);
    EXPECT_EQ(view.Count(), 3u);
    EXPECT_EQ(&view.AsEnumerable(), &owned);
    EXPECT_EQ(view.FindIndex([](int n) { return n > 1; }), 1);
    EXPECT_THROW(view[3], std::out_of_range);

    // Here the view has to keep the list itself, as the temporary is gone after this line.
    const ReadOnlyList<int> kept = std::vector<int>{4, 5};  // of a temporary
    EXPECT_EQ(kept[1], 5);
    EXPECT_EQ(ReadOnlyList<int>().Find([](int) { return true; }), 0);

    const ReadOnlyDictionary<std::string, int> ages = Dictionary<std::string, int>{{"Zoë", 4}};
    // Starts at 9 to show that a failed lookup overwrites the variable with 0.
    int age = 9;
    EXPECT_FALSE(ages.TryGetValue("Tom", age));
    EXPECT_EQ(age, 0);
    EXPECT_EQ(ages["Zoë"], 4);
    EXPECT_THROW(ages["Tom"], std::out_of_range);
    for (const std::string& name : ages.Keys()) EXPECT_EQ(name, "Zoë");
}

TEST(RetryTest, OnlyWhatThrowsIsTriedAgain) {
    TestApp app;
    int calls = 0, told = 0;
    const auto run = [&](int failures, Result<int> end) {
        calls = told = 0;
        // The retries go on after run has returned, so failures and end are captured by value.
        // With failures = 2, calls 0 and 1 throw and the third returns end.
        return ResultUtils::DoWithRetry<int>(
            [&calls, failures, end] {
                return calls++ < failures ? Failed<Result<int>>(Error("wind")) : Completed(end);
            },
            [&](const std::exception&) { ++told; });
    };
    // The failure is returned, not thrown, so one call is enough and the task is done at once.
    const Task<Result<int>> refused = run(0, Error("no"));
    EXPECT_TRUE(refused.IsDone());
    EXPECT_EQ(calls, 1);

    // Two throws mean two waits: the task is still open after 0.9 seconds and done by 1.1.
    const Task<Result<int>> lucky = run(2, 7);
    app.Run(0.9);
    EXPECT_FALSE(lucky.IsDone());
    app.Run(0.2);
    EXPECT_TRUE(lucky.IsDone());
    EXPECT_EQ(told, 2);

    // Nine failures are more than the helper puts up with; it gives up after the third call.
    const Task<Result<int>> hopeless = run(9, 7);
    app.Run(1.6);
    EXPECT_TRUE(hopeless.IsDone());
    EXPECT_EQ(calls, 3);
}
