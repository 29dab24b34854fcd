/*
 * Cuts each delivered page into regions with the builder and hands them to PageCheck, which judges
 * whether a fingertip can colour them.
 */
#include "../PageCheck.h"
#include "colouring/activity/SegmentBuilder.h"
#include "platform/drawing/Sprite.h"

using Daubery::ColoringBook::SegmentBuilder;

TEST(ColoringBookContentTest, EveryPageCanBeColouredByAFingertip) {
    TestApp app;
    app.UseOwnContent();
    SegmentBuilder builder;
    for (const std::string page : {"beach_coloring/pages/fish", "beach_coloring/pages/boat",
                                   "beach_coloring/pages/crab", "beach_coloring/pages/castle",
                                   "rocketship_coloring/pages/rocket", "rocketship_coloring/pages/astronaut",
                                   "rocketship_coloring/pages/buggy", "rocketship_coloring/pages/star"}) {
        const auto drawing = The<Assets>().Load<Sprite>("activities/" + page)->GetTexture();
        // The index arithmetic below relies on this width. A page of another size ends the test,
        // so the pages after it are not looked at.
        ASSERT_EQ(drawing->Size(), (Vector2Int{1024, 768}));
        builder.BuildSegments(drawing, 0.75f);
        // 0 stays where there is no region, so region i is written as i + 1. MaxX is not included:
        // Y = 2, MinX = 5 and MaxX = 8 fill 2053 to 2055.
        std::vector<int> regions(size_t(1024) * 768);
        for (int i = 0; i < builder.GetSegmentCount(); ++i)
            for (const auto* const line : builder.LinesOf(builder.GetSegment(i)))
                std::fill_n(regions.begin() + line->Y * 1024 + line->MinX, line->MaxX - line->MinX, i + 1);
        PageCheck(page.substr(page.rfind('/') + 1), drawing->Size(), regions).Run();
    }
}
