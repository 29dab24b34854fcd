/*
 * Collects errors in a shared list that is created only when there is something to put in it, and
 * joins their messages into text.
 */
#include "core/results/Errors.h"

namespace Olm_Core::EnvCore::Utils::ResultOptionTool {

const Errors::List& Errors::Entries() const {
    // Stands in for a list not yet created, so callers always get a valid reference.
    static const List none;
    return list ? *list : none;
}

Errors Errors::With(List others) const {
    // Without a list there is nothing to add to: the result gets a new one, and the left side
    // stays empty.
    if (!list) return Errors(std::move(others));
    list->insert(list->end(), others.begin(), others.end());
    return *this;
}

std::string Errors::ToString() const {
    std::string text;
    for (const CaughtError& error : Entries()) text.append(error->what()).append("\n");
    return text;
}

std::string Errors::ToUserFriendlyString() const {
    std::string text;
    for (const CaughtError& error : Entries())
        if (dynamic_cast<const UserFriendlyException*>(error.get())) text.append(error->what()).append("\n");
    return text;
}

}  // namespace Olm_Core::EnvCore::Utils::ResultOptionTool
