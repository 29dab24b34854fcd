/*
 * Wraps a localised text reference behind an interface that yields a plain string at the moment of
 * the call. Two such locales are equal when their references are.
 */
#pragma once

#include "platform/locales/LocalisedReference.h"

namespace Olm_Core::EnvCore {

// A text in the selected language.
class ILocale {
public:
    virtual ~ILocale() = default;
    virtual std::string GetLocalizedString() const = 0;
};

// One that data names: "Activities/beach_puzzle".
class LocalizedStringLocale : public ILocale {
public:
    LocalizedStringLocale() = default;
    explicit LocalizedStringLocale(LocalisedText text) : text(std::move(text)) {}
    // An empty reference gives an empty string without a lookup.
    std::string GetLocalizedString() const override { return text.IsEmpty() ? "" : text.Text(); }

    friend bool operator==(const LocalizedStringLocale& a, const LocalizedStringLocale& b) {
        return a.text == b.text;
    }

private:
    friend Form<LocalizedStringLocale>;
    LocalisedText text;
};

}  // namespace Olm_Core::EnvCore

// The wrapper reads and writes exactly as the text inside it, so data needs no extra level for it.
template <>
struct platform::Form<Olm_Core::EnvCore::LocalizedStringLocale> {
    using Locale = Olm_Core::EnvCore::LocalizedStringLocale;
    static void Read(Locale& value, Reader& reader) { Form<LocalisedText>::Read(value.text, reader); }
    static void Write(const Locale& value, Writer& writer) { Form<LocalisedText>::Write(value.text, writer); }
};
