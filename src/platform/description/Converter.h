#pragma once

#include <typeinfo>

#include "platform/description/Reader.h"
#include "platform/description/Writer.h"

namespace platform {

// Another JSON form for values of some types: in the rules of a reader or writer, or as a mark of one member
// (`std::shared_ptr<const Converter>`).
class Converter {
public:
    virtual ~Converter() = default;
    virtual bool Converts(const std::type_info& type) const = 0;
    virtual void Read(void* value, Reader& reader) const = 0;
    virtual void Write(const void* value, Writer& writer) const = 0;
};

}  // namespace platform
