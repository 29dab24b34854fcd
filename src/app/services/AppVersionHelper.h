/*
 * Gives the app's version, build number and short commit hash as text, behind two small
 * interfaces. The version helpers hold no state of their own. The hash helper reads its data asset
 * each time it is asked, so a hash set later through SetHash shows in the next call.
 */
#pragma once

#include <string>

#include "platform/assets/Assets.h"

namespace Fenn::AppVersionHelper {

class IAppVersionHelper {
public:
    virtual ~IAppVersionHelper() = default;
    virtual std::string AppVersion() const = 0;
    virtual std::string BuildNumber() const = 0;
};

class AndroidAppVersionHelper : public IAppVersionHelper {
public:
    std::string AppVersion() const override;
    std::string BuildNumber() const override;
};

// For builds without a number.
class MockAppVersionHelper : public IAppVersionHelper {
public:
    std::string AppVersion() const override;
    std::string BuildNumber() const override { return "00"; }
};

// The commit that the app was built from.
class BuildCommitHashData : public DataAsset {
public:
    // The reference is valid only as long as the asset, and its text changes with SetHash.
    const std::string& CommitHash() const { return _commitHash; }
    void SetHash(std::string hash) { _commitHash = std::move(hash); }

private:
    std::string _commitHash;

    BOOST_DESCRIBE_CLASS(BuildCommitHashData, (DataAsset), (), (), (_commitHash))
};

class IBuildHashCommitConfigurable {
public:
    virtual ~IBuildHashCommitConfigurable() = default;
    virtual std::string GetCommitHash() const = 0;  // its first seven characters
};

class BuildCommitHashHelper : public IBuildHashCommitConfigurable {
public:
    explicit BuildCommitHashHelper(Ref<BuildCommitHashData> buildCommitHashData)
        : _buildCommitHashData(std::move(buildCommitHashData)) {}

    // A shorter hash comes back whole, and an empty one stays empty, since substr from 0 does not
    // throw. For example, 0123456789 gives 0123456.
    std::string GetCommitHash() const override { return _buildCommitHashData->CommitHash().substr(0, 7); }

private:
    Ref<BuildCommitHashData> _buildCommitHashData;
};

}  // namespace Fenn::AppVersionHelper
