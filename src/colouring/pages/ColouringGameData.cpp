#include "colouring/pages/ColouringGameData.h"

#include "platform/locales/Locales.h"

PLATFORM_REGISTER(Fenn::Colouring::ColouringGameData)

namespace Fenn::Colouring {

Task<> ColouringGameData::LoadSpecificPage(int pageIndex, CancellationToken cancellation) {
    if (pageIndex == _lastLoadedPageIndex) {
        Log::Info("The page has already been loaded. The incoming index is the same.");
        co_return;
    }
    loadedPage = co_await LoadColouringPageDataAsync(localizedColouringPages.at(pageIndex), cancellation);
    if (_lastLoadedPageIndex != none) UnloadPageAsset();
    _lastLoadedPageIndex = pageIndex;
}

Task<ColouringGameData::Page> ColouringGameData::LoadColouringPageDataAsync(LocalisedReference page,
                                                                            CancellationToken cancellation) {
    const auto load = page.Load<ColouringPageData>();
    co_await WaitUntil([load] { return load.IsDone(); }, cancellation);
    const Page loaded = load.Result();
    if (!loaded) {
        Log::Warning(fmt::format(
            "Failed to load page data {}: {}", Key(),
            load.OperationException() ? "Operation did not succeed." : "Asset not set for current locale."));
        co_return nullptr;
    }
    if (loaded->ColouringImage()) loaded->ColouringImage()->SetName("ColouringImage " + loaded->Name());
    co_return loaded;
}

void ColouringGameData::UnloadPageAsset() {
    if (_lastLoadedPageIndex < 0 || _lastLoadedPageIndex >= TotalPagesCount())
        return Log::Error("Failed to unload localized page data.");
    const LocalisedReference& page = localizedColouringPages[_lastLoadedPageIndex];
    if (const auto table = The<Locales>().FindAssetTable(page.table)) table->Release(page.entry);
}

void ColouringGameData::Release() {
    if (_lastLoadedPageIndex != none) UnloadPageAsset();
    for (const LocalisedReference& page : localizedColouringPages)
        if (const auto table = The<Locales>().FindAssetTable(page.table)) table->ReleaseAll();
    loadedPage = nullptr;
    Init();
}

}  // namespace Fenn::Colouring
