#include "platform/drawing/SortingLayers.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"

namespace platform {

int SortingLayers::Find(std::string_view name) const {
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? -1 : int(found - names.begin());
}

static std::string NoLayer(std::string_view name) {
    return fmt::format("there is no sorting layer '{}'{}", name,
                       DidYouMean(name, The<SortingLayers>().Names()));
}

PictureLayer PictureLayer::Named(std::string_view name) {
    const int number = The<SortingLayers>().Find(name);
    if (number < 0) throw ArgumentError(NoLayer(name));
    return {number};
}

void Form<PictureLayer>::Read(PictureLayer& value, Reader& reader) {
    const SortingLayers& layers = The<SortingLayers>();
    if (reader.GetKind() == Reader::Kind::Whole) {
        value.number = int(reader.Whole(0, int64_t(layers.Names().size()) - 1));
        return;
    }
    value.number = layers.Find(reader.Text());
    if (value.number < 0) reader.Fail(NoLayer(reader.Text()));
}

void Form<PictureLayer>::Write(const PictureLayer& value, Writer& writer) {
    writer.Text(The<SortingLayers>().Name(value.number));
}

}  // namespace platform
