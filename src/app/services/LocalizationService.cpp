/*
 * Restores the stored locale at construction, and on a change selects, stores and announces the
 * new one.
 */
#include "app/services/LocalizationService.h"

namespace Varrow::Tindle::Services {

static constexpr const char* storageKey = "PlayerPrefsSelectedLocale";

LocalizationService::LocalizationService(
    Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService)
    : _localStorageService(std::move(localStorageService)) {
    _currentLocale = The<Locales>().Find(_localStorageService->Load<std::string>(storageKey));
    The<Locales>().Select(_currentLocale);
}

void LocalizationService::SetLocale(Ref<Locale> locale) {
    // No locale, or the current one, leaves storage and listeners untouched.
    if (!locale || locale == _currentLocale) return;
    _currentLocale = locale;
    The<Locales>().Select(locale);
    _localStorageService->Save(storageKey, locale->Code());
    // Raised last, so listeners find the new locale already current and selected, with the save
    // already requested.
    localeChanged.Raise(locale);
}

}  // namespace Varrow::Tindle::Services
