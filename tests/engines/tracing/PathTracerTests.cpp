/*
 * Leads a simulated finger over a cross of two strokes and checks what the tracer reports, how the
 * dots are coloured and what is drawn on the mask. The tracer under test writes its callbacks and
 * signals into one string, which a test takes and thereby empties, so each check sees just what
 * happened since the last. Tests that trace must call Begin first, as it builds the scene and
 * finds the tracer. The two tests on dot placing and finger reach need no scene.
 */
#include "engines/OlderActivity.h"
#include "engines/tracing/PathTracer.h"
#include "platform/graphics/PixelTexture.h"
#include "presentation/input/DragSampler.h"
#include "support/Printers.h"

using namespace Fenn::TraceCore;
using testing::ElementsAre;

namespace {

class Drawing : public TracePaths {
    std::string GetShapeIdentity() const override { return Name(); }

    BOOST_DESCRIBE_CLASS(Drawing, (TracePaths), (), (), ())
};
PLATFORM_REGISTER(Drawing)

// Tells what it hears: "." for progress, and the rest in words.
class Pupil : public PathTracer, public ITraceAudioManager {
public:
    using PathTracer::PathCompleted;
    using PathTracer::StartPaths;

    void OnWake() override {
        PathTracer::OnWake();
        // Hits, slips and new strokes come from signals, the other words from overrides, so the
        // story also shows which goes first: a hit reads ".h", progress before the signal, and a
        // failed stroke reads "fail slip".
        PointHit().Add(this, [this](const TracePoint&) { story += "h"; });
        PointFailHit().Add(this, [this] { story += "slip "; });
        CurrentPathChanged().Add(this, [this](const PathData& path) { Say("stroke", path.PathIndex); });
    }
    std::string Take() { return std::exchange(story, {}); }
    std::pair<int, int> Score() const { return {TraceAttempts, SuccessfulTraceAttempts}; }

private:
    // The tracer gets the pupil itself as its audio manager, so the scene needs no other object
    // for it.
    Ref<ITraceAudioManager> GetAudioManager() override { return this; }
    void OnPathProgress(float) override { story += "."; }
    void PathCompleted(int pathIndex) override { Say("done", pathIndex); }
    void PathFailed() override { story += "fail "; }
    void OnShapeCompleted() override { story += "shape "; }
    void Say(const char* what, int index) { story += fmt::format("{}{} ", what, index); }

    std::string story;

    BOOST_DESCRIBE_CLASS(Pupil, (PathTracer), (), (), ())
};
PLATFORM_REGISTER(Pupil)

const Colour blue = Colour(0, 0, 1), red = Colour(1, 0, 0), green = Colour(0, 1, 0);

// A cross of two strokes: from the left to the right, then from the top down. Each has five dots, a unit
// apart.
struct PathTracerTest : testing::Test, OlderActivity {
    void Begin(bool clears) {
        app.Put("dot.template",
                R"({"name": "Dot", "components": [{"$type": "SpriteRenderer", "colour": "#0000FF"}]})");
        // Doubled braces come out of fmt as single ones. The one real placeholder takes the flag,
        // which fmt prints as true or false, just as JSON wants it.
        app.Put("lesson.scene", fmt::format(R"({{"objects": [
            {{"name": "Camera", "position": [0, 0, -10], "components": [{{"$type": "Camera"}}]}},
            {{"name": "Pupil", "components": [
                {{"$type": "Fenn.Input.DragSampler"}},
                {{"$type": "Pupil", "traceMask": "Mask", "clearPathAfterFail": {},
                  "pathConfig": {{"pathDotTemplate": "@dot", "startDotTemplate": "@dot", "endDotTemplate": "@dot",
                                  "failColour": "#FF0000", "defaultColor": "#00FF00"}}}}],
              "children": [{{"name": "Dots", "components": [{{"$type": "Fenn.TraceCore.TracingPathCanvas"}}]}}]}},
            {{"name": "Mask", "components": [{{"$type": "SpriteMask"}},
                {{"$type": "Fenn.TraceCore.TraceMask", "spriteMask": ".", "fillColour": "#FFFFFF00", "drawColour": "#FFFFFF", "drawRadius": 20}}]}},
            {{"name": "Cross", "active": false, "components": [{{"$type": "Drawing", "sampleFactor": 1.25}}], "children": [
                {{"name": "Across", "components": [{{"$type": "CurvePath", "nodes": [{{"place": [-2, 0]}}, {{"place": [2, 0]}}]}}]}},
                {{"name": "Speck", "components": [{{"$type": "CurvePath", "nodes": [{{"place": [0, 0]}}, {{"place": [0.3, 0]}}]}}]}},
                {{"name": "Down", "components": [{{"$type": "CurvePath", "nodes": [{{"place": [0, 2]}}, {{"place": [0, -2]}}]}}]}}]}},
            {{"name": "Nothing", "active": false, "components": [{{"$type": "Drawing"}}]}}]}})",
                                            clears));
        app.Open("lesson");
        pupil = app.Find("Pupil")->Find<Pupil>();
        // Speck is 0.3 long, and at 1.25 dots a unit that is 0.375, rounded to no dot at all. It
        // gets no stroke number either: Down, the third child, is stroke 1.
        app.Expect("Speck");
        pupil->StartPaths(Get("Cross"));
        app.Step();
        // Taking the first announcement here lets each test start with an empty story.
        EXPECT_EQ(pupil->Take(), "stroke0 ");
    }
    Ref<Drawing> Get(const std::string& name) {
        // Cross and Nothing are inactive when the scene opens, so a search among active objects
        // would miss them.
        for (const auto& drawing : app.World().FindAll<Drawing>(Inactive::Included))
            if (drawing->Name() == name) return drawing;
        return {};
    }

    // Each gesture gets a step of its own; without it a press, a move and a lift would fall into
    // the same frame.
    void Press(Vector2 place) { fingers.Press(Spot::InWorld(place)), app.Step(); }
    void Go(Vector2 place) { fingers.Move(Spot::InWorld(place)), app.Step(); }
    void Lift() { fingers.Lift(), app.Step(); }
    void Trace(Vector2 from, Vector2 to) { Press(from), Go(to), Lift(); }

    std::vector<Colour32> Traced() {
        const auto texture = app.World().Find<TraceMask>()->Mask()->GetSprite()->GetTexture();
        // The pixels are copied, so a picture taken before a slip stays as it was while the mask
        // is drawn on.
        const auto pixels = std::dynamic_pointer_cast<PixelTexture>(texture)->Pixels();
        return {pixels.begin(), pixels.end()};
    }
    std::vector<Colour> Dots() {
        std::vector<Colour> colours;
        for (const auto& dot : app.Find("Dots")->Children())
            if (dot->IsActive()) colours.push_back(dot->Find<SpriteRenderer>()->GetColour());
        return colours;
    }

    Ref<Pupil> pupil;
};

}  // namespace

TEST_F(PathTracerTest, DotsLieEvenlyOnACurveAndShortOfItsEnd) {
    const Ref<CurvePath> curve = app.World().Make("Line")->AddComponent<CurvePath>();
    // The count is the length times the factor, rounded to the nearest whole number, with halves
    // going to the even one: 1.5 and 2.5 both give 2, 3.5 gives 4.
    const std::pair<float, size_t> counts[] = {{0.4f, 0}, {0.5f, 0}, {1, 1}, {1.5f, 2}, {2.5f, 2}, {3.5f, 4}};
    for (const auto& [length, count] : counts) {
        curve->SetNodes({{.place = {0, 0}}, {.place = {length, 0}}});
        EXPECT_EQ(Tindle::Tracing::CalculatePoses(*curve, 1).size(), count) << length;
    }
    curve->SetNodes({{.place = {0, 0}}, {.place = {2, 0}}, {.place = {0, 0}}});  // back to its start
    const auto poses = Tindle::Tracing::CalculatePoses(*curve, 0.75f);
    // The way out and back is 4 long, and 4 * 0.75 = 3 dots. They lie at 0, 2 and almost 4 along
    // it; the last one stops a thousandth of the length short, which puts it at x = 0.004.
    ASSERT_EQ(poses.size(), 3u);
    EXPECT_EQ(poses[1].position, Vector3(2, 0));
    EXPECT_NEAR(poses[2].position.x, 0.004f, 1e-5f);
    EXPECT_EQ(poses[0].rotation, Quaternion::Flat(90));  // looks back, like the next one
    EXPECT_EQ(poses[1].rotation, Quaternion::Flat(90));
    EXPECT_EQ(poses[2].rotation, Quaternion::Flat(-90));
}

TEST_F(PathTracerTest, AFingerReachesADotWithinAnArmsLengthUnlessTheLastOneIsNearer) {
    const TracingPathConfig config = {.touchPointDist = 0.75f};
    // The dot to reach lies at 0. Up to 0.75 from it is a hit, up to twice that is undecided, and
    // beyond 1.5 the finger is off the path. With a last dot at 1, a finger at 0.5 is as near to
    // both and still hits, while at 0.51 the last one is nearer.
    const auto test = [&](float finger, std::optional<Vector2> reached = {}) {
        return config.HitTest({finger, 0}, {0, 0}, reached);
    };
    EXPECT_EQ(test(0.75f), PathPointHitTestResult::Hit);
    EXPECT_EQ(test(0.76f), PathPointHitTestResult::Unknown);
    EXPECT_EQ(test(1.5f), PathPointHitTestResult::Unknown);
    EXPECT_EQ(test(1.51f), PathPointHitTestResult::OffPath);
    EXPECT_EQ(test(0.5f, Vector2(1, 0)), PathPointHitTestResult::Hit);
    EXPECT_EQ(test(0.51f, Vector2(1, 0)), PathPointHitTestResult::Unknown);
    EXPECT_EQ(test(0.5f, Vector2(0.5f, 0)), PathPointHitTestResult::Hit);  // right on the last one
}

TEST_F(PathTracerTest, AShapeIsTracedStrokeByStroke) {
    Begin(false);
    Press({-2, 0});
    EXPECT_EQ(pupil->Take(), ".h");
    EXPECT_TRUE(pupil->ActivityTracing());
    Go({2, 0});
    // One move passes the four dots that are left. Three tell progress and a hit; the fifth of the
    // stroke ends it and announces the next one before its own hit is heard.
    EXPECT_EQ(pupil->Take(), ".h.h.hdone0 stroke1 h");
    Go({2, -1});  // far from the next stroke, and no slip
    Lift();
    EXPECT_EQ(pupil->Take(), "");
    // This reaches the dots at 2, 1 and 0, and the next press those at -1 and -2, so lifting the
    // finger midway loses nothing.
    Trace({0, 2}, {0, 0.1f});
    Trace({0, -1}, {0, -2});  // it goes on where it was left
    EXPECT_EQ(pupil->Take(), ".h.h.h.hdone1 shape h");
    EXPECT_EQ(pupil->Score(), std::pair(2, 2));
    // The shape is complete, so going over a finished stroke is not heard any more.
    Trace({-2, 0}, {2, 0});
    EXPECT_EQ(pupil->Take(), "");

    app.Expect("Nothing");
    // A shape without strokes is turned down, and the tracer keeps the one it had.
    pupil->StartPaths(Get("Nothing"));
    EXPECT_EQ(pupil->CurrentTracePaths().Get(), Get("Cross").Get());

    app.Find("Dots")->Find<TracingPathCanvas>()->ClearPoints();
    // Starting the same shape again brings back the five dots of its first stroke and sets both
    // scores to zero.
    pupil->StartPaths(Get("Cross"));
    EXPECT_EQ(Dots().size(), 5u);
    EXPECT_EQ(pupil->Score(), std::pair(0, 0));
}

// How far the finger comes before it slips, on which stroke, and what follows.
TEST_F(PathTracerTest, ASlipCountsFromTheSecondDotOnAndSparesFinishedStrokes) {
    struct Case {
        bool clears;
        int stroke;
        float way;  // along the stroke before the slip; negative: beside its start
        const char* heard;
        // Counts over both strokes, so it is already 1 when the second stroke begins.
        int attempts;
        const char* afterLift;
    };
    // With way 0 only the first dot is hit, and the slip costs no attempt. With way 1 the second
    // dot is hit too, so the stroke fails and an attempt is counted. Beside the very first start
    // nothing is heard, but beside the second it is a slip. Only a tracer that clears announces
    // the stroke again, and not before the finger lifts.
    for (const Case& c : std::initializer_list<Case>{
             {true, 0, -1, "", 0, ""},
             {true, 0, 0, ".hslip ", 0, "stroke0 "},
             {true, 0, 1, ".h.hfail slip ", 1, "stroke0 "},
             {true, 1, -1, "slip ", 1, "stroke1 "},
             {true, 1, 0, ".hslip ", 1, "stroke1 "},
             {true, 1, 1, ".h.hfail slip ", 2, "stroke1 "},
             {false, 0, -1, "", 0, ""},
             {false, 0, 0, ".hslip ", 0, ""},
             {false, 0, 1, ".h.hfail slip ", 1, ""},
             {false, 1, -1, "slip ", 1, ""},
             {false, 1, 1, ".h.hfail slip ", 2, ""},
         }) {
        SCOPED_TRACE(fmt::format("clears {}, stroke {}, way {}", c.clears, c.stroke, c.way));
        Begin(c.clears);
        if (c.stroke == 1) {
            Press({-2, 0});
            // Stopping at 1.9 is enough, as the last dot at 2 is within reach; the first stroke is
            // then finished and the second is current.
            Go({1.9f, 0});
            Lift();
            pupil->Take();
        }
        // Taken after the first stroke is done, so for the second one the later comparison also
        // proves that the finished stroke stays drawn.
        const std::vector<Colour32> before = Traced();
        const Vector2 start = c.stroke == 0 ? Vector2(-2, 0) : Vector2(0, 2);
        const Vector2 along = c.stroke == 0 ? Vector2(1, 0) : Vector2(0, -1);
        const Vector2 aside = c.stroke == 0 ? Vector2(0, 1) : Vector2(1, 0);
        if (c.way < 0) {
            Press(start + aside);
        } else {
            Press(start);
            if (c.way > 0) Go(start + along * c.way);
        }
        // A way of -1 is raised to 0 here, so that the finger leaves at the height of the start.
        Go(start + along * std::max(c.way, 0.0f) + aside * 2);
        Go(start + along * std::max(c.way, 0.0f) + aside * 2.5f);  // the same slip
        EXPECT_EQ(pupil->Take(), c.heard);
        EXPECT_EQ(pupil->Score().first, c.attempts);
        // The mask's fill and draw colours are both white and differ in alpha alone, so alpha
        // tells drawn from undrawn.
        if (c.clears) EXPECT_TRUE(std::ranges::equal(Traced(), before, {}, &Colour32::a, &Colour32::a));
        Lift();
        EXPECT_EQ(pupil->Take(), c.afterLift);
    }
}

TEST_F(PathTracerTest, DotsAheadBlushForAMoment) {
    Begin(false);
    Press({-2, 0});
    Go({-1, 0});
    Go({-1, 2});
    // Two of the five dots are reached, and the slip reddens the three ahead.
    EXPECT_THAT(Dots(), ElementsAre(red, red, red));
    Go({0, 0});
    EXPECT_THAT(Dots(), ElementsAre(red, red));
    app.Run(0.6);
    // The blush fades to the default colour of the configuration, not to the blue of the dot
    // template.
    EXPECT_THAT(Dots(), ElementsAre(green, green));
    Go({2, 0});
    // The first stroke is finished; these five are the fresh dots of the next, still in the colour
    // of their template.
    EXPECT_THAT(Dots(), ElementsAre(blue, blue, blue, blue, blue));
}
