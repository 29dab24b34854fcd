/*
 * Saves, loads and deletes values through the older StorageManager, with its preferences and
 * keychain, and through the newer services, which keep one preference text or one file for each
 * key. The fixture's tests check which types each store takes and what a missing or unreadable
 * entry gives. The last test makes each change in a child process that kills itself right after
 * the call, then reads the stores anew, so a change counts only if it was kept by the time the
 * call returned.
 */
#include <csignal>

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PersistantStorageService.h"
#include "core/storage/PreferencesStorageService.h"
#include "core/storage/StorageManager.h"
#include "platform/base/Files.h"
#include "platform/description/Register.h"
#include "support/TestApp.h"

using namespace Fenn::Foundation;
using namespace Fenn::Foundation::Storage;
using namespace Olm_Core::LocalStorage;
using Olm_Core::Converter::DefaultJsonSerializer;

namespace {

struct Badge {
    std::string name;
    int stars = 0;
    BOOST_DESCRIBE_CLASS(Badge, (), (name, stars), (), ())
};
PLATFORM_REGISTER(Badge)

class StorageTest : public testing::Test {
protected:
    TestApp app;
    // Members are built in the order they stand: the serializer has to come before local, and the
    // keychain and prefix before manager.
    std::shared_ptr<DefaultJsonSerializer> serializer = std::make_shared<DefaultJsonSerializer>();
    PreferencesStorageService local{Ref<DefaultJsonSerializer>(serializer)};
    std::shared_ptr<SharedGUIDManager> keychain = std::make_shared<SharedGUIDManager>();
    std::shared_ptr<ConstantEnvironmentPrefixProvider> prefix =
        std::make_shared<ConstantEnvironmentPrefixProvider>("DEV_");
    StorageManager manager{Ref<ConstantEnvironmentPrefixProvider>(prefix), Ref<SharedGUIDManager>(keychain)};
    Preferences& preferences = The<Preferences>();
};

}  // namespace

TEST_F(StorageTest, PreferencesTakeTextsAndSmallIntegersOnly) {
    // The manager puts the prefix in front of the key, so "RefreshToken" is kept as
    // "DEV_RefreshToken".
    manager.Save(StorageType::Preferences, "RefreshToken", "x");
    EXPECT_EQ(preferences.FindText("DEV_RefreshToken"), "x");
    EXPECT_EQ(manager.Load<std::string>(StorageType::Preferences, "RefreshToken"), "x");
    // Nothing was saved under "Lives", so the given default comes back.
    EXPECT_EQ(manager.Load(StorageType::Preferences, "Lives", 3), 3);

    // Types that preferences can't hold are refused on saving and on loading alike, and the
    // refused saves leave no key behind.
    EXPECT_THROW(manager.Save(StorageType::Preferences, "a", int64_t(1)), ArgumentError);
    EXPECT_THROW(manager.Save(StorageType::Preferences, "a", true), ArgumentError);
    EXPECT_THROW(manager.Load(StorageType::Preferences, "a", Guid()), ArgumentError);
    EXPECT_FALSE(manager.HasKey(StorageType::Preferences, "a"));
    EXPECT_THROW(manager.Delete(StorageType(2), "a"), std::out_of_range);
}

TEST_F(StorageTest, TheKeychainGivesTheDefaultForWhatDoesNotRead) {
    const Guid id = The<Random>().NewGuid();
    manager.Save(StorageType::KeyChain, "id", id);
    manager.Save(StorageType::KeyChain, "empty", "");
    EXPECT_EQ(keychain->GetString("DEV_id"), id.ToText());
    EXPECT_EQ(manager.Load<Guid>(StorageType::KeyChain, "id"), id);
    // The keychain keeps texts. A Guid's text does not read as an int, and an empty text does not
    // read as a Guid, so both loads give the default although the keys exist.
    EXPECT_EQ(manager.Load(StorageType::KeyChain, "id", 5), 5);
    EXPECT_EQ(manager.Load(StorageType::KeyChain, "empty", id), id);
    EXPECT_TRUE(manager.HasKey(StorageType::KeyChain, "empty"));

    local.ClearAll("x");  // preferences only
    EXPECT_TRUE(manager.HasKey(StorageType::KeyChain, "id"));
    manager.Delete(StorageType::KeyChain, "id");
    EXPECT_FALSE(manager.HasKey(StorageType::KeyChain, "id"));
}

TEST_F(StorageTest, RegisteredKeysAreListedWithTheirValues) {
    manager.RegisterKeys<std::string>(StorageType::Preferences, true, {"a", "b"});
    // Registers "a" again as an int, which replaces the string entry. Four keys registered thus
    // give three in the list: "a" with 4, "b" with an empty text, and "id".
    manager.RegisterKeys<int>(StorageType::Preferences, true, {"a"});
    manager.RegisterKeys<Guid>(StorageType::KeyChain, true, {"id"});
    manager.Save(StorageType::Preferences, "a", 4);
    // Each call of next moves on by one entry, so the order of the checks below matters; after the
    // last entry it gives an empty result.
    const auto next = manager.GetAllKeysAndValues();
    EXPECT_EQ(std::any_cast<int>(next()->Value), 4);
    EXPECT_EQ(std::any_cast<std::string>(next()->Value), "");
    EXPECT_EQ(next()->StorageMedium, StorageType::KeyChain);
    EXPECT_FALSE(next());
}

TEST_F(StorageTest, OneTextForEachKey) {
    local.Save("language", "en");
    EXPECT_EQ(preferences.FindText("language"), "en");
    EXPECT_EQ(local.Load<std::string>("language"), "en");
    // What a missing key gives depends on the type asked for: an empty string, a null pointer or
    // an empty optional.
    EXPECT_EQ(local.Load<std::string>("missing"), "");
    EXPECT_EQ(local.Load<std::shared_ptr<Badge>>("missing"), nullptr);

    using MaybeText = std::optional<std::string>;
    EXPECT_EQ(local.Load<MaybeText>("language"), "en");
    EXPECT_EQ(local.Load<MaybeText>("missing"), std::nullopt);
    // Saving an empty optional over "fr" must read back as empty and not as the earlier text.
    for (const MaybeText& text : {MaybeText("fr"), MaybeText()}) {
        local.Save("text", text);
        EXPECT_EQ(local.Load<MaybeText>("text"), text);
    }

    local.Save("badge", Badge{"wind", 3});
    EXPECT_EQ(local.Load<std::optional<Badge>>("badge")->stars, 3);
    // The text "en" is there but is no Badge, so this service throws, while the file service below
    // logs the error and gives a default.
    EXPECT_THROW(local.Load<std::optional<Badge>>("language"), FormatError);
    local.Delete("badge");
    EXPECT_FALSE(preferences.Has("badge"));
}

TEST_F(StorageTest, OneFileForEachKey) {
    PersistantStorageService files{Ref<DefaultJsonSerializer>(serializer)};
    // A key is a path below the data folder: "saves/first" becomes data/saves/first.sv.
    const std::filesystem::path folder = app.Folder() / "data" / "saves";
    files.Save("saves/first", Badge{"wind", 3});
    EXPECT_TRUE(std::filesystem::exists(folder / "first.sv"));
    EXPECT_EQ(files.Load<Badge>("saves/first").stars, 3);
    EXPECT_EQ(files.Load<Badge>("saves/second").stars, 0);

    // The text breaks off after the stars were given. The load must give 0 and not 7, so nothing
    // half read gets out.
    WriteFile(folder / "broken.sv", R"({"stars": 7, "name": [)");
    // This ending begins with ".sv" too; ClearAll has to leave the file alone.
    WriteFile(folder / "b.svg", "");
    app.Expect("Can't load (anonymous namespace).Badge data from " + (folder / "broken.sv").string());
    EXPECT_EQ(files.Load<Badge>("saves/broken").stars, 0);
    // A key that leads out of the data folder is logged and gives the default on loading, but
    // throws on saving. "saves/../../x" goes down one level and up two.
    app.Expect("Can't load int data from ../secrets.");
    EXPECT_EQ(files.Load<int>("../secrets"), 0);
    EXPECT_THROW(files.Save("saves/../../x", 1), ArgumentError);

    files.ClearAll("saves");
    files.Delete("saves/first");  // gone already
    EXPECT_FALSE(std::filesystem::exists(folder / "first.sv"));
    EXPECT_TRUE(std::filesystem::exists(folder / "b.svg"));
}

namespace {

// Every way to keep something.
struct Stores {
    explicit Stores(const std::filesystem::path& folder) : frame({.facts = {.dataFolder = folder}}) {}

    // Stands first, so it is set up before the stores that follow and is destroyed after them.
    Frame frame;
    std::shared_ptr<DefaultJsonSerializer> serializer = std::make_shared<DefaultJsonSerializer>();
    std::shared_ptr<EnvironmentPrefixProvider> prefix = std::make_shared<EnvironmentPrefixProvider>();
    std::shared_ptr<SharedGUIDManager> keychain = std::make_shared<SharedGUIDManager>();
    StorageManager older{prefix, keychain};
    PreferencesStorageService newer{serializer};
    PersistantStorageService files{serializer};
};

}  // namespace

// The next start finds what the last call left.
TEST(StorageAfterACrashTest, EveryFinishedCallCounts) {
    const TestFolder folder;
    const std::filesystem::path data = folder.Path() / "data";
    const auto leave = [&](const std::function<void(Stores&)>& change) {
        // SIGKILL lets no destructor or exit handler run in the child, so nothing can be written
        // after the change itself returns. The parent waits for the child and checks that it ended
        // by that signal, which it would not if it had stopped earlier by another way.
        const pid_t child = fork();
        if (child == 0) {
            Stores stores(data);
            change(stores);
            kill(getpid(), SIGKILL);
        }
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_EQ(WTERMSIG(status), SIGKILL);
    };
    const auto found = [&] {
        // New stores are built for each reading and are gone again before the next fork, so no
        // values from an earlier round can hide what is on disk.
        Stores stores(data);
        return std::vector{stores.older.Load<std::string>(StorageType::Preferences, "a"),
                           stores.older.Load<std::string>(StorageType::KeyChain, "a"),
                           stores.newer.Load<std::string>("b"), stores.files.Load<std::string>("c/d")};
    };

    // The first round creates the entries, the second replaces them; both have to last.
    for (const std::string text : {"1", "2"}) {
        leave([&](Stores& stores) { stores.older.Save(StorageType::Preferences, "a", text); });
        leave([&](Stores& stores) { stores.older.Save(StorageType::KeyChain, "a", text); });
        leave([&](Stores& stores) { stores.newer.Save("b", text); });
        leave([&](Stores& stores) { stores.files.Save("c/d", text); });
        EXPECT_EQ(found(), std::vector(4, text));
    }
    const auto rights = [&](const char* file) {
        // The mask keeps the read, write and execute bits for owner, group and others and drops
        // the special ones.
        return std::filesystem::status(folder.Path() / file).permissions() & std::filesystem::perms(0777);
    };
    // Files are for their owner to read and write, and folders for the owner alone to enter. The
    // keychain lies beside the data folder, not in it.
    for (const char* file : {"fenn/keychain.json", "data/preferences.json", "data/c/d.sv"})
        EXPECT_EQ(rights(file), std::filesystem::perms(0600)) << file;
    for (const char* inside : {"fenn", "data", "data/c"})
        EXPECT_EQ(rights(inside), std::filesystem::perms(0700)) << inside;

    // A delete has to last in the same way; afterwards each store gives an empty string for its
    // missing key.
    leave([](Stores& stores) { stores.older.Delete(StorageType::Preferences, "a"); });
    leave([](Stores& stores) { stores.older.Delete(StorageType::KeyChain, "a"); });
    leave([](Stores& stores) { stores.newer.Delete("b"); });
    leave([](Stores& stores) { stores.files.Delete("c/d"); });
    EXPECT_EQ(found(), std::vector(4, std::string()));
}
