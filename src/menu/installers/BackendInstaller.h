#pragma once

namespace Varrow::Tindle::Installers {

// The older services that talk to the backend, and what they keep on this device.
class BackendInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    BOOST_DESCRIBE_CLASS(BackendInstaller, (Installer), (), (), ())
};

}  // namespace Varrow::Tindle::Installers
