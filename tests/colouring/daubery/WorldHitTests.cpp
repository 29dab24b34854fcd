#include "colouring/Easel.h"
#include "colouring/daubery/LxHitBetween2D.h"

namespace {

struct WorldHitTest : EaselTest {
    static std::string Place(const std::string& name, float x, float y, const std::string& components = {}) {
        return fmt::format(R"({{"name": "{}", "position": [{}, {}, 0], "components": [{}]}})", name, x, y,
                           components);
    }
    static std::string Painter(const std::string& source) {
        return R"({"name": "Painter", "components": [
            {"$type": "LxPaintDecal2D", "shape": "round", "radius": 0.2, "color": "#6B4E9B"}, )" +
               source + "]}";
    }
};

}  // namespace

TEST_F(WorldHitTest, ARayPaintsWhereItMeetsSomething) {
    Set(Place("A", -2, 0) + "," + Place("B", 2, 0) + "," +
        Place("Wall", 1, 0, R"({"$type": "BoxCollider", "size": [0.5, 2]})") + "," +
        Painter(R"({"$type": "LxHitBetween2D", "pointA": "A", "pointB": "B"})"));
    app.Run(0.2);
    EXPECT_EQ(Paper("ray").At(325, 200), plum.To32());
    EXPECT_EQ(Paper().At(200, 200), cream.To32());
    const Ref<Daubery::LxHitBetween2D> ray = app.Find("Painter")->Find<Daubery::LxHitBetween2D>();
    EXPECT_NEAR(ray->Fraction(), 2.75f / 4, 0.01f);

    app.Find("B")->Place().SetPosition({-2, 0, 0});
    app.Run(0.2);
    EXPECT_EQ(ray->Fraction(), 1) << "without a way there is no hit";
}

TEST_F(WorldHitTest, ALineThroughTheWorldIsPainted) {
    Set(Place("A", -2, -1) + "," + Place("B", 2, 1) + "," +
        Painter(R"({"$type": "LxHitThrough2D", "pointA": "A", "pointB": "B"})"));
    app.Run(0.2);
    const Picture paper = Paper("line");
    for (const int x : {60, 150, 250, 350, 440}) EXPECT_EQ(paper.At(x, 75 + x / 2), plum.To32()) << x;
    EXPECT_EQ(paper.At(250, 300), cream.To32());
}
