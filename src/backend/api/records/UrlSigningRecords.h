#pragma once

#include <string>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace Fenn::GamingService::UrlSigning {

struct SignUrlsRequestDto {
    std::vector<std::string> Urls;

    BOOST_DESCRIBE_CLASS(SignUrlsRequestDto, (), (Urls), (), ())
};

struct SignaturesDto {
    DateTime ExpirationTimeUtc;
    std::vector<std::string> Signatures;  // one for each address asked for, in that order

    BOOST_DESCRIBE_CLASS(SignaturesDto, (), (ExpirationTimeUtc, Signatures), (), ())
};

}  // namespace Fenn::GamingService::UrlSigning
