#include "presentation/links/ExternalUrlsSettings.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::UI::ExternalUrlsSettings)
