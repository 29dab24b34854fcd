#pragma once

#include "colouring/pages/ColouringPageData.h"
#include "platform/locales/LocalisedReference.h"

namespace Fenn::Colouring {

// The pages of a game, in the child's language. One is loaded at a time.
class ColouringGameData : public DataAsset {
public:
    using Page = std::shared_ptr<ColouringPageData>;

    void Init() { _lastLoadedPageIndex = none; }
    int TotalPagesCount() const { return int(localizedColouringPages.size()); }
    const Page& LoadedPage() const { return loadedPage; }  // none when the last load has failed

    // Gives back the page before, once the new one is there.
    Task<> LoadSpecificPage(int pageIndex, CancellationToken cancellation);
    Task<Page> LoadColouringPageDataAsync(LocalisedReference page, CancellationToken cancellation);
    void UnloadPageAsset();
    void Release();

private:
    static constexpr int none = -1;

    std::vector<LocalisedReference> localizedColouringPages;
    Page loadedPage;
    int _lastLoadedPageIndex = none;

    BOOST_DESCRIBE_CLASS(ColouringGameData, (DataAsset), (), (), (localizedColouringPages))
};

}  // namespace Fenn::Colouring
