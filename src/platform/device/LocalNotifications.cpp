/*
 * Plays the device's part for reminders. Notes sit in a book that is read from a JSON file at
 * construction, and move from scheduled to delivered once their time has come. Changes only set a
 * flag; the step in the Events phase and the destructor do the writing.
 */
#include "platform/device/LocalNotifications.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/device/StartOption.h"
#include "platform/runtime/Runtime.h"

namespace platform {

LocalNotifications::LocalNotifications() : file(The<Facts>().dataFolder / "notifications.json") {
    if (const std::optional<std::string> text = ReadFile(file.Path())) {
        try {
            // When this throws, the assignment does not happen: the book stays empty and ids start
            // again at 1.
            book = ReadJsonAs<Book>(*text);
        } catch (const FormatError& error) {
            Log::Warning(fmt::format("The scheduled notifications are lost: {}", error.what()));
        }
    }
    // The result is dropped, so notes that fell due before this start count as delivered without a
    // log line.
    TakeDue();  // the device has shown them in the meantime
    The<Phases>().At(Phase::Events).Add([this] { Step(); });
}

void LocalNotifications::RequestPermission() {
    // Only the first request counts; a later one does not reset an answer.
    if (permission == Permission::NotAsked) permission = Permission::Pending;
}

int LocalNotifications::Schedule(std::string title, std::string text, DateTime time) {
    // The id is raised before it is used, so a new book starts at 1. CancelAll leaves lastId
    // alone, so a cancelled id is not given out again.
    book.scheduled.push_back({++book.lastId, std::move(title), std::move(text), time.ToLocal()});
    hasChanged = true;
    return book.lastId;
}

void LocalNotifications::CancelAll() {
    book.scheduled.clear();
    hasChanged = true;
}

void LocalNotifications::ClearDelivered() {
    book.delivered.clear();
    hasChanged = true;
}

void LocalNotifications::Step() {
    if (permission == Permission::Pending)
        permission = FindStartOption("notifications") == "denied" ? Permission::Denied : Permission::Granted;
    const std::vector<Note> due = TakeDue();
    for (const Note& note : due) Log::Info(fmt::format("{}: {} - {}", channel.name, note.title, note.text));
    Store();
}

// They count as delivered from now on.
std::vector<LocalNotifications::Note> LocalNotifications::TakeDue() {
    if (book.scheduled.empty()) return {};
    const DateTime now = The<Clock>().LocalNow();
    const auto isDue = [&](const Note& note) { return note.time <= now; };
    std::vector<Note> due;
    // Copying and erasing use the same moment, so both passes pick exactly the same notes.
    std::ranges::copy_if(book.scheduled, std::back_inserter(due), isDue);
    std::erase_if(book.scheduled, isDue);
    book.delivered.insert(book.delivered.end(), due.begin(), due.end());
    hasChanged = hasChanged || !due.empty();
    return due;
}

// Once for all changes of a frame.
void LocalNotifications::Store() {
    if (std::exchange(hasChanged, false)) file.Store(WriteJsonOf(book));
}

}  // namespace platform
