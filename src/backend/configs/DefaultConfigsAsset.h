#pragma once

#include <memory>

#include "platform/assets/Assets.h"

namespace Olm_Core::EnvCore::Configs {

// The configuration that comes with the app: a list of one, as the server would send it.
class DefaultConfigsAsset : public DataAsset {
public:
    std::shared_ptr<TextAsset> jsonAsset;

private:
    BOOST_DESCRIBE_CLASS(DefaultConfigsAsset, (DataAsset), (jsonAsset), (), ())
};

}  // namespace Olm_Core::EnvCore::Configs
