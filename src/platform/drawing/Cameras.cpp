/*
 * Keeps the list of switched-on cameras, picks from it by walking from the newest to the oldest,
 * and announces the front one before it is drawn.
 */
#include "platform/drawing/Cameras.h"

#include <algorithm>

namespace platform {

void Cameras::Add(Camera& camera) { all.push_back(&camera); }
void Cameras::Remove(Camera& camera) { std::erase(all, &camera); }

Ref<Camera> Cameras::Main() const {
    const auto newest = std::ranges::find_if(all.rbegin(), all.rend(), &Camera::MayBeMain);
    return newest == all.rend() ? nullptr : Ref<Camera>(*newest);
}

Ref<Camera> Cameras::Front() const {
    // max_element keeps the first of equals, and the walk is backwards, so among cameras of the
    // same order the one switched on last wins.
    const auto front = std::ranges::max_element(all.rbegin(), all.rend(), {}, &Camera::Order);
    return front == all.rend() ? nullptr : Ref<Camera>(*front);
}

bool Cameras::Draw(const std::function<void(Camera&)>& draw) {
    drawing = Front();
    if (!drawing) return false;
    aboutToDraw.Raise(*drawing);
    const bool isThere = drawing && drawing->IsInService();  // who heard the notice may have ended it
    if (isThere) draw(*drawing);
    drawing = nullptr;
    return isThere;
}

}  // namespace platform
