/*
 * Keeps the listeners of a signal and calls them in order of subscription. Tell holds on to the
 * list while it calls. Writable then sees a second holder and copies the list first, so a listener
 * can add or remove others without disturbing the running loop.
 */
#include "platform/base/Signal.h"

#include <algorithm>

namespace platform {

Subscription ListenerBook::Add(const std::shared_ptr<ListenerBook>& book, Listener listener) {
    List& list = book->Writable();
    std::erase_if(list, &Listener::IsGone);
    const size_t number = listener.number = ++book->lastNumber;
    list.push_back(std::move(listener));
    // The book is held weakly: a subscription that outlives its signal ends without effect.
    return Subscription([weakBook = std::weak_ptr(book), number] {
        if (const std::shared_ptr<ListenerBook> book = weakBook.lock())
            std::erase_if(book->Writable(), [&](const Listener& each) { return each.number == number; });
    });
}

void ListenerBook::Remove(const Identity& identity) {
    List& all = Writable();
    const auto last = std::ranges::find(all.rbegin(), all.rend(), identity, &Listener::identity);
    // The search runs backwards, and base() points one element behind, hence the step by one.
    if (last != all.rend()) all.erase(std::next(last).base());
}

// Replaces the list instead of clearing it, as a running Tell may still be reading the old one.
void ListenerBook::RemoveAll() { list = std::make_shared<List>(); }

void ListenerBook::Tell(const void* told) const {
    if (list->empty()) return;
    const std::shared_ptr<const List> called = list;
    for (const Listener& listener : *called) {
        if (listener.IsGone()) continue;
        try {
            listener.call(told);
        } catch (...) {
            ReportListenerError();
        }
    }
}

bool ListenerBook::HasListeners() const { return !std::ranges::all_of(*list, &Listener::IsGone); }

ListenerBook::List& ListenerBook::Writable() {
    if (list.use_count() > 1) list = std::make_shared<List>(*list);
    return *list;
}

}  // namespace platform
