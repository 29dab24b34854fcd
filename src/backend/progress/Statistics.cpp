/*
 * Works out what a child likes and practises from the counts of completed activities. Keys are
 * taken apart at their "_" and looked up in the configuration; one that matches nothing there adds
 * nothing to skills or song. The favourite activity goes by the highest count, while skills and
 * song go by the number of different keys, however often each was played. The inputs are only
 * read, which lets several threads share them.
 */
#include "backend/progress/Statistics.h"

#include <algorithm>
#include <atomic>
#include <charconv>
#include <future>
#include <thread>

#include "platform/base/Text.h"

namespace Fenn::GameData::Models {

using Counts = Dictionary<std::string, int32_t>;

// The result points into the list, so it is valid only while that is unchanged. The first of
// several equal names wins.
template <class Named>
static const Named* FindNamed(const std::vector<Named>& list, std::string_view name) {
    const auto found =
        std::ranges::find_if(list, [&](const Named& entry) { return EqualIgnoringCase(entry.Name, name); });
    return found == list.end() ? nullptr : &*found;
}

template <class Fits>
static const Activity* FindActivity(const Theme* theme, const Fits& fits) {
    // Accepting null lets callers pass on the result of FindNamed unchecked.
    if (!theme) return nullptr;
    const auto found = std::ranges::find_if(theme->Activities, fits);
    return found == theme->Activities.end() ? nullptr : &*found;
}

// 0 for what is no number.
static int32_t IndexIn(std::string_view text) {
    int32_t index = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), index);
    // Text that is only partly a number, such as "2x", stops before the end and gives 0. An empty
    // or overflowing one leaves the initial 0.
    return end == text.data() + text.size() ? index : 0;
}

// "farm_sort_items_2" is the third of the kind "sort_items" in the theme "farm".
static std::optional<NameIconEntry> FavouriteActivity(const Counts& counts, const GameDataConfig& config) {
    if (counts.IsEmpty()) return std::nullopt;
    // Among equal counts the entry met first wins.
    const std::string& key = std::ranges::max_element(counts, {}, &Counts::Entry::second)->first;
    const size_t first = key.find('_'), last = key.rfind('_');
    // For "farm_sort_2" the separators are at 4 and 9, which gives the type "sort" and the index
    // 2. With fewer than two separators the type is empty.
    const std::string type = first < last ? key.substr(first + 1, last - first - 1) : "";
    const int32_t index = IndexIn(std::string_view(key).substr(last + 1));

    const Theme* const theme = FindNamed(config.Themes, key.substr(0, first));
    const Activity* const activity = FindActivity(theme, [&](const Activity& entry) {
        return EqualIgnoringCase(entry.Type, type) && entry.Index == index;
    });
    if (!activity) return std::nullopt;
    const NameIconEntry* const kind = FindNamed(config.ActivityTypes, type);
    // The theme cannot be null here, as an activity was found in it.
    return NameIconEntry{.Name = activity->Name.empty() ? key : activity->Name,
                         .Icon = activity->Icon       ? activity->Icon
                                 : kind && kind->Icon ? kind->Icon
                                                      : theme->Icon};
}

// Gives names.size() for a skill that is not listed, which AllSkills uses to leave out duplicates.
static size_t PlaceOf(std::string_view skill, const std::vector<std::string>& names) {
    return std::ranges::find_if(names, [&](auto& name) { return EqualIgnoringCase(name, skill); }) -
           names.begin();
}

// In the configuration's order: those that it lists, then others that its activities name.
static std::vector<std::string> AllSkills(const GameDataConfig& config) {
    std::vector<std::string> names;
    const auto add = [&](const std::string& name) {
        if (PlaceOf(name, names) == names.size()) names.push_back(name);
    };
    for (const NameIconEntry& skill : config.SkillTypes) add(skill.Name);
    for (const Theme& theme : config.Themes)
        for (const Activity& activity : theme.Activities) std::ranges::for_each(activity.Skills, add);
    return names;
}

// Calls it for each item, on several threads at a time, and returns when all are done.
template <class Items, class Function>
static void ForAllInParallel(const Items& items, const Function& function) {
    const size_t size = items.end() - items.begin();
    // hardware_concurrency() may be 0, hence the lower bound; without items no thread is started.
    const size_t threads = std::min<size_t>(size, std::clamp(std::thread::hardware_concurrency(), 1u, 4u));
    std::vector<std::future<void>> parts;
    for (size_t part = 0; part < threads; ++part)
        parts.push_back(std::async(std::launch::async, [&, part] {
            // Each thread takes every `threads`-th item: of 10 items on 4 threads, part 1 takes 1,
            // 5 and 9.
            for (size_t i = part; i < size; i += threads) function(items.begin()[i]);
        }));
    // get() throws again what a part threw. The futures of std::async wait when destroyed, so even
    // then no thread outlives the references it captured.
    for (std::future<void>& part : parts) part.get();
}

// Each completed activity counts once for each of its skills. Only the second part of a key tells its kind.
static std::vector<NameIconEntry> TopSkills(const Counts& counts, const GameDataConfig& config) {
    // Holds each skill that an activity names, listed or not. Otherwise PlaceOf could point past
    // the end of `uses` below.
    const std::vector<std::string> names = AllSkills(config);
    // Atomic because the threads may raise the same counter at once.
    std::vector<std::atomic<int>> uses(names.size());
    ForAllInParallel(counts, [&](const Counts::Entry& entry) {
        const std::vector<std::string_view> parts = Split(entry.first, '_');
        if (parts.size() < 2) return;
        const Activity* const activity =
            FindActivity(FindNamed(config.Themes, parts[0]),
                         [&](const Activity& known) { return EqualIgnoringCase(known.Type, parts[1]); });
        if (!activity) return;
        for (const std::string& skill : activity->Skills) ++uses[PlaceOf(skill, names)];
    });

    std::vector<NameIconEntry> top;
    // Each round takes the highest counter and sets it to 0, so that the next finds the runner-up.
    // Counters of 4, 0 and 7 give the third skill, then the first, and the 0 ends the loop.
    for (int place = 1; place <= 3; ++place) {
        const auto most = std::ranges::max_element(uses);
        if (most == uses.end() || *most == 0) break;
        if (const NameIconEntry* const known = FindNamed(config.SkillTypes, names[most - uses.begin()]))
            top.push_back(*known);
        *most = 0;
    }
    return top;
}

// The theme of which most different activities were completed.
static std::optional<NameIconEntry> FavouriteSong(const Counts& counts, const GameDataConfig& config) {
    Dictionary<const Theme*, int> scores;
    for (const auto& [key, count] : counts) {
        const Theme* const theme = FindNamed(config.Themes, key.substr(0, key.find('_')));
        // "farm_sort_0" played nine times scores 1 for its theme; "sea_sort_0" and "sea_sort_1"
        // played once each score 2 and win. Themes without a song do not compete.
        if (theme && !theme->Song.empty()) ++scores[theme];
    }
    if (scores.IsEmpty()) return std::nullopt;
    const Theme* const best =
        std::ranges::max_element(scores, {}, [](const auto& entry) { return entry.second; })->first;
    return NameIconEntry{best->Song, best->Icon};
}

Statistics Statistics::Of(const UserData& userData, const GameDataConfig& config) {
    const Counts& counts = userData.ActivityCompleteCount;
    // Counts keys, including those that the configuration does not know. The `Models::` below is
    // needed, as the plain names would find the members of this struct.
    return {.ActivitiesCompleted = int32_t(counts.Size()),
            .FavouriteActivity = Models::FavouriteActivity(counts, config),
            .Top3Skills = TopSkills(counts, config),
            .FavouriteSong = Models::FavouriteSong(counts, config)};
}

}  // namespace Fenn::GameData::Models
