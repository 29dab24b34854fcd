/*
 * Keeps the touching pairs from step to step and turns what has changed into enter, stay and exit
 * calls for the listeners of both sides. Renew takes in the new pairs and EndOf closes those of
 * one collider; both settle the list first and then hand keys to Tell, which goes on through
 * TellSide to TellListeners. Listeners may change the list in the middle of this, so a key or a
 * copy is carried across a call, not a pointer into the list.
 */
#include "platform/physics/Meetings.h"

#include <algorithm>

#include "platform/objects/SceneObject.h"

namespace platform {

void Meetings::Renew(std::vector<Meeting> now) {
    std::vector<Meeting> over;
    // Both lists are in order of their keys, so a single walk through the two finds the pairs that
    // go on.
    auto same = now.begin();
    for (Meeting& known : meetings) {
        while (same != now.end() && same->key < known.key) ++same;
        if (same != now.end() && same->key == known.key) {
            // Without this mark a lasting pair would be told Enter again at each step instead of
            // Stay.
            for (const size_t i : {0, 1}) same->sides[i].isTold = known.sides[i].isTold;
        } else {
            known.isOver = true;
            over.push_back(std::move(known));
        }
    }

    std::vector<Meeting::Key> order;  // whoever leaves is told first
    for (const Meeting& meeting : over) order.push_back(meeting.key);
    for (const Meeting& meeting : now) order.push_back(meeting.key);
    if (!over.empty()) {
        std::ranges::move(over, std::back_inserter(now));
        // Find searches by halves and needs the order; ended pairs stay in the list until Tell has
        // told their Exit.
        std::ranges::sort(now, {}, &Meeting::key);
    }
    meetings = std::move(now);
    for (const Meeting::Key key : order) Tell(key);
}

void Meetings::EndOf(uint64_t number) {
    // The keys are gathered before anyone is told, as Tell erases from the list that this loop
    // walks.
    std::vector<Meeting::Key> ending;
    for (Meeting& meeting : meetings) {
        if (meeting.key.first != number && meeting.key.second != number) continue;
        meeting.isOver = true;
        ending.push_back(meeting.key);
    }
    for (const Meeting::Key key : ending) Tell(key);
}

Meeting* Meetings::Find(Meeting::Key key) {
    const auto found = std::ranges::lower_bound(meetings, key, {}, &Meeting::key);
    return found != meetings.end() && found->key == key ? &*found : nullptr;
}

void Meetings::Tell(Meeting::Key key) {
    for (const size_t i : {0, 1}) {
        Meeting* const meeting = Find(key);
        if (!meeting) return;
        // The mark is set before the call, so a listener that ends the pair during its Enter gets
        // its Exit, while a second side not yet told hears neither.
        const bool isTold = std::exchange(meeting->sides[i].isTold, !meeting->isOver);
        if (!meeting->isOver)
            TellSide(key, i, isTold ? Moment::Stay : Moment::Enter);
        else if (isTold)
            TellSide(key, i, Moment::Exit);
    }
    const Meeting* const meeting = Find(key);
    if (meeting && meeting->isOver) meetings.erase(meetings.begin() + (meeting - meetings.data()));
}

static bool Hears(const Behaviour* listener) {
    return listener && listener->IsEnabled() && !listener->IsGoing() && listener->HasWoken() &&
           listener->Object().IsActive() && !listener->Object().IsGoing();
}

template <class Listener, class Call>
void Meetings::TellListeners(Meeting::Key key, const Meeting::Side& side, Moment moment, Call call) {
    static constexpr const char* names[] = {"OnEnter", "OnStay", "OnExit"};
    const SceneObject& object = side.collider->Object();
    std::vector<Ref<Listener>> listeners = object.FindAll<Listener>();
    // A body on the collider's own object adds nothing here, or its listeners would hear
    // everything twice.
    if (side.body && side.body != &object)
        std::ranges::copy(side.body->FindAll<Listener>(), std::back_inserter(listeners));
    for (const Ref<Listener>& listener : listeners) {
        const Ref<Behaviour> behaviour = listener.template As<Behaviour>();
        if (!Hears(behaviour.Get())) continue;
        if (moment != Moment::Exit && !Find(key)) return;  // another one has ended it
        behaviour->Tell(names[size_t(moment)], [&] { call(*listener); });
    }
}

void Meetings::TellSide(Meeting::Key key, size_t i, Moment moment) {
    const Meeting& meeting = *Find(key);
    // A copy, since the first listener may already move or erase the meeting.
    const Meeting::Side own = meeting.sides[i];
    Collider& other = *meeting.sides[1 - i].collider;
    if (kind == Kind::Triggers)
        return TellListeners<TriggerListener>(key, own, moment, [&](TriggerListener& listener) {
            if (moment == Moment::Enter) listener.OnTriggerEnter(other);
            if (moment == Moment::Stay) listener.OnTriggerStay(other);
            if (moment == Moment::Exit) listener.OnTriggerExit(other);
        });

    Collision collision{*own.collider, other, {}};
    if (moment != Moment::Exit) collision.points = meeting.points;
    // The normals are stored for the first side: (0, 1) there is (0, -1) for the second.
    if (i == 1)
        for (ContactPoint& point : collision.points) point.normal = -point.normal;
    TellListeners<CollisionListener>(key, own, moment, [&](CollisionListener& listener) {
        if (moment == Moment::Enter) listener.OnCollisionEnter(collision);
        if (moment == Moment::Stay) listener.OnCollisionStay(collision);
        if (moment == Moment::Exit) listener.OnCollisionExit(collision);
    });
}

}  // namespace platform
