#pragma once

#include <optional>
#include <string>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace Fenn::GamingService::Games {

struct GameModelDto {
    int32_t Id = 0;
    std::optional<std::string> Name;
    std::optional<std::string> Code;
    DateTime CreatedAt;
    DateTime UpdatedAt;

    BOOST_DESCRIBE_CLASS(GameModelDto, (), (Id, Name, Code, CreatedAt, UpdatedAt), (), ())
};

}  // namespace Fenn::GamingService::Games

namespace Fenn::GamingService {

// What the backend has against a request.
struct ProblemDetails {
    std::optional<std::string> Type;
    std::optional<std::string> Title;
    int32_t Status = 0;
    std::optional<std::string> Detail;
    std::optional<std::string> Instance;

    BOOST_DESCRIBE_CLASS(ProblemDetails, (), (Type, Title, Status, Detail, Instance), (), ())
};

}  // namespace Fenn::GamingService
