#include "../PageCheck.h"
#include "colouring/pages/ColouringPageData.h"

using Fenn::Colouring::ColouringPageData;

TEST(ColouringPageContentTest, EveryPageCanBeColouredByAFingertip) {
    TestApp app;
    app.UseOwnContent();
    for (const std::string page : {"tractor", "hen", "barn", "cow"}) {
        const auto data =
            The<Assets>().Load<ColouringPageData>("activities/radodarezo_coloring/pages/" + page + "-page");
        const Vector2Int size = data->ColouringImage()->Size();
        std::vector<int> regions(size_t(size.x) * size_t(size.y));
        for (size_t i = 0; i < data->GetRegions().size(); ++i)
            for (const auto& range : data->GetRegions()[i]->GetPixelRanges())
                std::fill(regions.begin() + range.From, regions.begin() + range.To + 1, int(i) + 1);
        PageCheck(page, size, regions).Run();
    }
}
