#include "platform/graphics/PackedPicture.h"

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/loading/Packing.h"

namespace platform {

PackedPicture::PackedPicture(std::string_view bytes) {
    const size_t end = bytes.find('\n');
    if (end == bytes.npos) throw FormatError("A packed picture has no header.");
    header = bytes.substr(0, end);
    data = bytes.substr(end + 1);
}

std::shared_ptr<PixelTexture> PackedPicture::MakeTexture(Vector2Int size, bool isReadable) const {
    const size_t bytes = UnpackedSize(data);
    if (size.x < 1 || size.y < 1 || bytes / sizeof(Colour32) / size_t(size.x) != size_t(size.y) ||
        bytes % (size_t(size.x) * sizeof(Colour32)) != 0)
        throw FormatError(fmt::format("{} bytes are no picture of {} by {}.", bytes, size.x, size.y));
    if (!isReadable) return std::make_shared<PixelTexture>(size, std::string(data));
    std::vector<Colour32> pixels(bytes / sizeof(Colour32));
    Unpack(data, std::as_writable_bytes(std::span(pixels)));
    return std::make_shared<PixelTexture>(size, std::move(pixels));
}

// The header of the packed kind "texture".
struct TextureHeader {
    int width = 0;
    int height = 0;
    Filter filter = Filter::Bilinear;
    Wrap wrap = Wrap::Clamp;
    bool readable = false;
    Rect opaque;
    Rect painted = wholeTexture;

    BOOST_DESCRIBE_CLASS(TextureHeader, (), (width, height, filter, wrap, readable, opaque, painted), (), ())
};

static std::shared_ptr<Asset> MakeTexture(const AssetFile& file) {
    try {
        const PackedPicture packed(file.bytes);
        const auto header = ReadJsonAs<TextureHeader>(packed.Header());
        std::shared_ptr<PixelTexture> texture =
            packed.MakeTexture({header.width, header.height}, header.readable);
        texture->SetOpaquePart(header.opaque);
        texture->SetPaintedPart(header.painted);
        texture->SetFilter(header.filter);
        texture->SetWrap(header.wrap);
        return texture;
    } catch (const Error& error) {
        Log::Error(fmt::format("The texture '{}' does not load: {}", file.name, DescribeChain(error)));
        return PixelTexture::Checker();
    }
}

PLATFORM_ASSET_KIND("texture", MakeTexture)

}  // namespace platform
