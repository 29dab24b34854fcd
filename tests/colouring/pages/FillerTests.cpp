#include "activities/DeliveredActivity.h"
#include "colouring/pages/RegionFiller.h"
#include "support/Ears.h"
#include "support/Fingers.h"
#include "support/Pictures.h"
#include "support/Printers.h"

using namespace Fenn::Colouring;
using testing::ElementsAre;

namespace {

// '#' is a line.
std::string Fill(std::vector<std::string> drawing, Vector2Int seed) {
    const int width = int(drawing[0].size()), height = int(drawing.size());
    std::vector<Colour32> pixels;
    for (const std::string& row : drawing)
        for (const char dot : row) pixels.push_back(dot == '#' ? Colour32{} : Colour32{255, 255, 255});
    RegionData region(width, height, seed);
    region.SetPixelIndexes(region.CalcFill(pixels, 0.2f, seed.x, seed.y, {255, 0, 0}, {}));
    std::string filled;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x)
            filled += region.Contains(Vector2Int{x, y}) ? 'o' : drawing[size_t(y)][size_t(x)];
        if (y + 1 < height) filled += '/';
    }
    return filled;
}

}  // namespace

TEST(RegionDataTest, AFillGoesAsFarAsTheLines) {
    EXPECT_EQ(Fill({"..#.", ".#..", "##.."}, {0, 0}), "oo#./o#../##..") << "not past a corner";
    EXPECT_EQ(Fill({".#.", ".#.", "..."}, {2, 0}), "o#o/o#o/ooo");
    EXPECT_EQ(Fill({".#."}, {1, 0}), "o#.") << "from a line only to its left";
}

TEST(RegionFillerTest, StampsLieHalfARadiusApartAndLeaveTheLastPointOut) {
    const auto points = [](Vector2Int to, Vector2Int from) {
        return RegionFiller::GetDrawStrokePoints(to, from, 20);
    };
    EXPECT_THAT(points({35, 0}, {0, 0}),
                ElementsAre(Vector2Int{35, 0}, Vector2Int{10, 0}, Vector2Int{20, 0}, Vector2Int{30, 0}));
    EXPECT_THAT(points({10, 0}, {0, 0}), ElementsAre(Vector2Int{10, 0}));
    EXPECT_THAT(points({5, 5}, {5, 5}), ElementsAre(Vector2Int{5, 5}));
}

struct FarmPagesTest : testing::Test, DeliveredActivity {
    void WaitForPage() {
        app.RunUntil([this] { return !app.Find("Loading")->IsActive(); });
        app.Run(0.1);
    }
    static Colour32 At(Vector3 place) {
        const Vector2 pixel = Spot::InWorld(place).Find();
        return Picture::OfScreen().At(int(pixel.x), int(pixel.y));
    }
};

TEST_F(FarmPagesTest, APageThatDoesNotLoadLeavesTheOneBefore) {
    app.Put("pages.data", R"({"$type": "ColouringGameData", "localizedColouringPages": [
        {"table": "FarmColoringPages", "entry": "tractor"}, {"table": "FarmColoringPages", "entry": "nothing"},
        {"table": "FarmColoringPages", "entry": "hen"}]})");
    const Ref<SceneObject> farm =
        Open("activities/radodarezo_coloring/activity", R"("ColouringInManager.colouringGameData": "pages")");
    WaitForPage();
    const Vector3 ground = {2.4f, -2.1f, 0};
    const Colour32 red = Colour(0.91f, 0.376f, 0.478f).To32();
    fingers.Tap(Spot::InWorld(ground));
    app.Run(0.7);
    EXPECT_EQ(At(ground), red);

    fingers.Tap("Next");
    WaitForPage();
    EXPECT_TRUE(app.HasLogged("Asset not set for current locale"));
    EXPECT_EQ(At(ground), red);
    app.Run(0.5);
    fingers.Tap("Next");
    WaitForPage();
    EXPECT_EQ(At(ground), Colour().To32());
    farm->Destroy();
    app.Step();
}
