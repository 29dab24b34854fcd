#pragma once

#include <string>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/base/Files.h"

namespace platform {

// Reminders that the device shows by itself at their time, also when the app does not run:
// The<LocalNotifications>(). The desktop stands in for the device with a file and a log line. The
// start option "--notifications=denied" is the player who does not want any.
class LocalNotifications {
public:
    struct Channel {
        std::string id;
        std::string name;
        std::string description;
    };
    enum class Permission { NotAsked, Pending, Granted, Denied };

    LocalNotifications();
    ~LocalNotifications() { Store(); }

    void Open(Channel newChannel) { channel = std::move(newChannel); }

    // The answer comes with a later frame.
    void RequestPermission();
    Permission GetPermission() const { return permission; }

    // Once, at a local time. Gives its id; ids grow, also across starts.
    int Schedule(std::string title, std::string text, DateTime time);
    void CancelAll();
    size_t CountScheduled() const { return book.scheduled.size(); }

    // What was shown and not looked at yet.
    size_t CountDelivered() const { return book.delivered.size(); }
    void ClearDelivered();

private:
    struct Note {
        int id = 0;
        std::string title;
        std::string text;
        DateTime time;
        BOOST_DESCRIBE_CLASS(Note, (), (id, title, text, time), (), ())
    };
    struct Book {
        int lastId = 0;
        std::vector<Note> scheduled;
        std::vector<Note> delivered;
        BOOST_DESCRIBE_CLASS(Book, (), (lastId, scheduled, delivered), (), ())
    };

    void Step();
    std::vector<Note> TakeDue();
    void Store();

    KeptFile file;
    Channel channel;
    Permission permission = Permission::NotAsked;
    Book book;
    bool hasChanged = false;  // since it was stored
};

}  // namespace platform
