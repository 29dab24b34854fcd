/*
 * Describes one activity as a data asset: its id, what to load for it, its icon, its texts and an
 * optional preloader. The getters return references into the asset, so they are valid only as long
 * as it lives.
 */
#pragma once

#include "app/catalogue/ICatalogue.h"
#include "core/app/IPreload.h"

namespace Olm_Core::EnvCore::Activities {

class ActivityData : public DataAsset, public IActivityInfo, public Utils::Preload::IPreload {
public:
    const std::string& Identificator() const override { return _identificator; }
    const std::string& Reference() const override { return _reference.RuntimeKey(); }
    const AssetReference& IconReference() const override { return _iconReference; }
    const ILocale& NameLocale() const override { return _nameLocalization; }
    const ILocale& DescriptionLocale() const override { return _descriptionLocalization; }

    // One that does nothing, where the data names none.
    std::shared_ptr<Utils::Preload::IPreloader> GetPreloader() override;

private:
    // A theme tag "farm" and a name "puzzle" give "farm_puzzle".
    std::string _identificator;  // its theme's tag, "_" and a name
    // Its runtime key is what Reference returns, and SceneActivityManager opens that as a scene.
    AssetReference _reference;
    AssetReference _iconReference;
    LocalizedStringLocale _nameLocalization;
    LocalizedStringLocale _descriptionLocalization;
    // May be null. Otherwise the asset must also implement IPreload, which its type here does not
    // enforce.
    std::shared_ptr<DataAsset> _preloader;

    BOOST_DESCRIBE_CLASS(ActivityData, (DataAsset), (), (),
                         (_identificator, _reference, _iconReference, _nameLocalization,
                          _descriptionLocalization, _preloader))
};

}  // namespace Olm_Core::EnvCore::Activities
