/*
 * Pins down how two kinds of pool reuse objects. SceneObjectPool makes them on demand and hands
 * out the latest released, while ComponentPool stocks up at once and hands out the earliest
 * returned. Idle objects are inactive until they go out again. Destroyed ones are gone after the
 * next Step, so the tests call it before looking at a Ref.
 */
#include <gtest/gtest.h>

#include "core/pools/ComponentPool.h"
#include "core/pools/SceneObjectPool.h"
#include "support/TestApp.h"

TEST(SceneObjectPoolTest, HandsOutTheOneReleasedLast) {
    TestApp app;
    app.Put("dot.template", R"({"name": "dot"})");
    const auto dot = The<Assets>().Load<Template>("dot");
    Fenn::Foundation::SceneObjectPool<Transform> pool(dot->Root(), 2);
    EXPECT_EQ(pool.CountAll(), 0u);

    const Ref<Transform> a = pool.Get(), b = pool.Get(), c = pool.Get(), used = pool.Get();
    // The size of 2 limits the idle objects, not those in use: four go out, a and b are kept, and
    // c is destroyed on release. That leaves a, b and used in CountAll.
    for (const Ref<Transform>& item : {a, b, c}) pool.Release(item);
    app.Step();
    EXPECT_FALSE(c);  // one too many
    EXPECT_FALSE(b->Object().IsActive());
    EXPECT_EQ(pool.CountAll(), 3u);
    EXPECT_EQ(pool.CountInactive(), 2u);
    EXPECT_EQ(pool.Get(), b);
    EXPECT_TRUE(b->Object().IsActive());

    // Destroys the idle a, but leaves objects in use alone.
    pool.Dispose();
    app.Step();
    EXPECT_FALSE(a);
    EXPECT_TRUE(used->Object().IsActive());
    EXPECT_THROW(Fenn::Foundation::SceneObjectPool<Transform>(dot->Root(), 0), ArgumentError);
}

TEST(SceneObjectPoolTest, HoldsSceneObjects) {
    TestApp app;
    const Ref<SceneObject> original = app.World().Make("star");
    Olm_Core::EnvCore::Utils::SceneObjectPool<SceneObject> pool(*original, 5);
    const Ref<SceneObject> star = pool.Get();
    EXPECT_EQ(star->Name(), "star");
    pool.Release(star);
    EXPECT_FALSE(star->IsActive());
}

namespace {

// Makes its objects itself, as long as it has names for them.
class Toys : public Fenn::Foundation::SceneObjectPool<Transform> {
public:
    explicit Toys(std::vector<std::string> names) : SceneObjectPool(3), names(std::move(names)) {}

protected:
    // Names are taken from the back, so drum comes before top. Null means there is nothing more to
    // make, and Get passes it on.
    Ref<Transform> Create() override {
        if (names.empty()) return nullptr;
        const Ref<SceneObject> toy = The<World>().Make(names.back());
        names.pop_back();
        return &toy->Place();
    }

private:
    std::vector<std::string> names;
};

}  // namespace

TEST(SceneObjectPoolTest, ForgetsWhatHasGoneMeanwhile) {
    TestApp app;
    Toys toys({"top", "drum"});
    const Ref<Transform> drum = toys.Get();
    EXPECT_EQ(drum->Object().Name(), "drum");
    toys.Release(drum);
    // Destroyed while idle in the pool: the next Get must skip it and make top, and CountAll drops
    // it.
    drum->Object().Destroy();
    app.Step();
    EXPECT_EQ(toys.Get()->Object().Name(), "top");
    EXPECT_EQ(toys.CountAll(), 1u);
    EXPECT_FALSE(toys.Get());
}

TEST(ComponentPoolTest, HandsOutTheOneReturnedFirst) {
    TestApp app;
    Olm_Core::Utils::ComponentPool<Transform> pool("Source", "Pool", 2);
    const Ref<SceneObject> parent = app.Find("Pool");
    ASSERT_EQ(parent->Children().size(), 2u);
    EXPECT_FALSE(parent->Children()[0]->IsSwitchedOn());

    const Ref<Transform> a = pool.GetComponent(), b = pool.GetComponent(), c = pool.GetComponent();
    EXPECT_TRUE(a->Object().IsActive());
    EXPECT_EQ(parent->Children().size(), 3u);
    pool.ReturnToPool(c);
    pool.ReturnToPool(a);
    EXPECT_EQ(pool.GetComponent(), c);

    pool.ReturnToPool(a);
    // Takes the idle a with it, yet the pool must still give out a live object.
    parent->Destroy();
    app.Step();
    EXPECT_TRUE(pool.GetComponent()->Object().IsActive());
    pool.CreateNewPool(1);
    EXPECT_EQ(app.Find("Pool")->Children().size(), 2u);
}
