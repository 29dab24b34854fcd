#pragma once

#include <span>

#include "core/Words.h"
#include "platform/objects/Behaviour.h"
#include "platform/objects/Layers.h"

namespace LX::Common {

// Fingers and mouse with a short memory of where they were. Painting takes its own from the pointers
// (`LxPointer`); this list is for a scene that holds an input manager.
class LxInputManager : public Behaviour {
public:
    static constexpr int MOUSE_FINGER_INDEX = -1;
    static constexpr int HOVER_FINGER_INDEX = -1337;

    // One touch from its first frame to its last. The next one is another object, whatever its number.
    class Finger : public Living {
    public:
        // On a smooth way through its last places, at t from 0 to 1; it trails the finger by a frame.
        Vector2 GetSmoothScreenPosition(float t) const;
        float SmoothScreenPositionDelta() const;  // pixels, as the crow flies

        void Begin(int index, Vector2 screenPosition, float pressure, bool set, bool overGui);
        void ShiftHistory();  // before it moves

        int Index = 0;  // below 0 for a mouse that only hovers
        float Pressure = 0;
        bool Down = false;  // its first frame
        bool Up = false;    // its last
        float Age = 0;      // seconds
        bool StartedOverGui = false;
        Vector2 StartScreenPosition;  // pixels, like all the others
        Vector2 ScreenPosition;
        Vector2 ScreenPositionOld;
        Vector2 ScreenPositionOldOld;
        Vector2 ScreenPositionOldOldOld;
    };

    // What somebody remembers of a finger.
    struct Link : Living {
        std::shared_ptr<LxInputManager::Finger> Finger;
        virtual void Clear() = 0;

        template <class T>
        static std::shared_ptr<T> Create(std::vector<std::shared_ptr<T>>& links,
                                         const std::shared_ptr<LxInputManager::Finger>& finger) {
            if (const std::shared_ptr<T> known = Find(links, *finger)) {
                Log::Error("Link already exists!");
                return known;
            }
            links.push_back(std::make_shared<T>());
            links.back()->Finger = finger;
            return links.back();
        }
        template <class T>
        static std::shared_ptr<T> Find(const std::vector<std::shared_ptr<T>>& links,
                                       const LxInputManager::Finger& finger) {
            for (const std::shared_ptr<T>& link : links)
                if (link->Finger.get() == &finger) return link;
            return nullptr;
        }
    };

    using Fingers = std::vector<std::shared_ptr<Finger>>;

    static Listeners<Finger&> OnFingerDown();
    static Listeners<Finger&> OnFingerUpdate();
    static Listeners<Finger&> OnFingerUp();

    static Fingers GetFingers(bool ignoreStartedOverGui, bool ignoreHover);
    static void EnsureThisComponentExists();

    // Distances in pixels are meant for a screen of 200 dots an inch.
    static float ScaleFactor();

    static bool PointOverGui(Vector2 screenPosition, LayerMask guiLayers);
    static std::vector<Ref<SceneObject>> RaycastGui(Vector2 screenPosition, LayerMask guiLayers);

    void OnUpdate() override;

private:
    struct State {
        Fingers fingers;
        Signal<Finger&> down, update, up;
    };
    void AddFinger(int index, Vector2 screenPosition, float pressure, bool set);

    LayerMask guiLayers = LayerMask::Only(5);

    BOOST_DESCRIBE_CLASS(LxInputManager, (Behaviour), (), (), (guiLayers))
};

}  // namespace LX::Common
