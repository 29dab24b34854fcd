#include "support/PackedContent.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "platform/base/Files.h"
#include "tools/packer/Packer.h"

void PackedContent::Put(const std::string& file, const std::string& text) {
    WriteFile(folder.Path() / "content" / file, text);
}

void PackedContent::Remove(const std::string& file) {
    std::filesystem::remove(folder.Path() / "content" / file);
}

std::filesystem::path PackedContent::OwnFolder() { return TINDLE_CONTENT; }

void PackedContent::PutOwn(const std::string& path) {
    const std::filesystem::path to = folder.Path() / "content" / path;
    std::filesystem::create_directories(to.parent_path());
    std::filesystem::copy(std::filesystem::path(TINDLE_CONTENT) / path, to,
                          std::filesystem::copy_options::recursive);
}

void PackedContent::PutPicture(const std::string& file, const std::string& colour, int size) {
    Put(file, fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{0}">
                              <rect width="{0}" height="{0}" fill="{1}"/></svg>)",
                          size, colour));
}

packer::Report PackedContent::TryToPack(const std::string& server) {
    return packer::Pack({.content = folder.Path() / "content", .output = Output(), .server = server});
}

void PackedContent::Pack(const std::string& server) {
    for (const std::string& fault : TryToPack(server).faults) ADD_FAILURE() << fault;
}

void PackedContent::ServeOn(Server& server) const {
    server.On("GET /content/*", [output = Output()](const Server::Request& request) -> Server::Answer {
        const std::string name = request.Path().substr(std::string("/content/").size());
        const std::optional<std::string> bytes = ReadFile(output / "server" / name);
        return bytes ? Server::Answer{.body = *bytes} : Server::Answer{.status = 404};
    });
}
