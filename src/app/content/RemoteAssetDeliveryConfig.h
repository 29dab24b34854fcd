/*
 * Settings for content delivery, kept as a data asset that callers can read but not change.
 */
#pragma once

namespace Varrow::Tindle::RemoteAssetDelivery {

class RemoteAssetDeliveryConfig : public DataAsset {
public:
    float CatalogUpdateTimeout() const { return _catalogUpdateTimeout; }
    const std::string& BucketName() const { return _bucketName; }
    int MaxConcurrentDownloads() const { return _maxConcurrentDownloads; }  // in the background

private:
    float _catalogUpdateTimeout = 15;
    std::string _bucketName;  // the signer's paths begin behind it
    int _maxConcurrentDownloads = 4;

    // A field has to be named here to be part of the description; the initial values above stand
    // where nothing else is set.
    BOOST_DESCRIBE_CLASS(RemoteAssetDeliveryConfig, (DataAsset), (), (),
                         (_catalogUpdateTimeout, _bucketName, _maxConcurrentDownloads))
};

}  // namespace Varrow::Tindle::RemoteAssetDelivery
