#pragma once

#include "core/storage/ILocalStorageService.h"
#include "platform/locales/Locales.h"

namespace Varrow::Tindle::Services {

// Remembers the language that was picked, and brings it back at the next start.
class LocalizationService : public Living {
public:
    explicit LocalizationService(Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService);

    void SetLocale(Ref<Locale> locale);
    bool IsCurrentLocale(const Ref<Locale>& locale) const { return locale == _currentLocale; }

    // None until somebody has picked one.
    Ref<Locale> CurrentLocale() const { return _currentLocale; }
    Listeners<Ref<Locale>> OnLocaleChanged() { return Listeners(localeChanged); }

private:
    Ref<Olm_Core::LocalStorage::ILocalStorageService> _localStorageService;
    Ref<Locale> _currentLocale;
    Signal<Ref<Locale>> localeChanged;
};

}  // namespace Varrow::Tindle::Services
