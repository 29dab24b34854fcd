#pragma once

#include <string>

#include "support/Server.h"
#include "support/TestApp.h"
#include "tools/packer/Packer.h"

// A small content folder put together in the test, and its bundles. An app must be running while it is
// packed.
class PackedContent {
public:
    void Put(const std::string& file, const std::string& text);
    void Remove(const std::string& file);

    static std::filesystem::path OwnFolder();  // of the app's real content, before it is packed

    // A file or folder of the app's real content, at its own place.
    void PutOwn(const std::string& path);

    // A square of this colour, in an SVG file.
    void PutPicture(const std::string& file, const std::string& colour = "#E8607A", int size = 16);

    // Any fault in the content fails the test.
    void Pack(const std::string& server = {});
    packer::Report TryToPack(const std::string& server = {});

    // The app's runtime path.
    std::filesystem::path Output() const { return folder.Path() / "packed"; }

    // Answers "GET /content/…" with the files that were packed for a server, as they are at that moment.
    void ServeOn(Server& server) const;
    static std::string AddressOn(const Server& server) { return server.Address() + "/content"; }

private:
    TestFolder folder;
};
