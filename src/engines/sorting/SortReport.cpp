#include "engines/sorting/SortReport.h"

namespace Fenn::Sorting {

using Analytic::IAnalyticServiceFactory;
using Analytic::SortEndEvent;

void SortReport::Begin(Analytic::ThemeViewEvent theme, std::string itemName) {
    record =
        SortEndEvent{.Theme = Analytic::ThemeViewEventExtension::Value(theme), .Name = std::move(itemName)};
}

void SortReport::CountSort() {
    if (!record) return;
    ++record->SortAttempts;
    ++record->Sorts;
}

void SortReport::CountMiss() {
    if (record) ++record->SortAttempts;
}

void SortReport::Send(Ref<IAnalyticServiceFactory> factory) {
    if (record) Detach(Analytic::SendEndEvent(std::move(factory), *std::exchange(record, std::nullopt)));
}

}  // namespace Fenn::Sorting
