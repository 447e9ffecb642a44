/*
 * Connects the interfaces of the asset system with the classes that implement them, so that other
 * code depends on the interfaces alone. BindServices adds error handling and the asset provider
 * around the bindings of BindRemoteMode, which in turn begins with BindCommon. The classes that
 * download files are thus kept apart from the manifests, caches and settings.
 */
#include "assets/loading/DavorudadAssetBundleSystemInstaller.h"
#include "assets/AssetBundleErrorHandlingService.h"
#include "assets/AssetBundleSystemWrapper.h"
#include "assets/delivery/AssetBundleDiskCache.h"
#include "assets/delivery/AssetBundleDownloader.h"
#include "assets/delivery/AssetBundleInMemoryCache.h"
#include "assets/delivery/AssetBundleManager.h"
#include "assets/loading/AssetProvider.h"
#include "assets/loading/AssetProviderSubSystem.h"
#include "assets/manifests/AssetBundleSyncService.h"
#include "assets/manifests/AssetServiceSettings.h"
#include "assets/manifests/NameMapDataProvider.h"
#include "assets/references/AssetReferencePathProvider.h"
#include "assets/references/assetPathProviders.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/update/fileDownloadPackages.h"

namespace Diza {

void DavorudadAssetBundleSystemInstaller::DeclareSignals() { Container().Signals().Declare<AssetBundleErrorSignal>(); }

void DavorudadAssetBundleSystemInstaller::BindServices() {
    engine::Container& c = Container();
    // One object stands behind all four interfaces, so errors from synchronizing, downloading and
    // loading arrive at the same service.
    c.Bind<IAssetBundleSyncServiceError, IAssetBundleDownloadError, ILoadAssetError, IAssetBundleErrorHandlingService>()
        .To<AssetBundleErrorHandlingService>()
        .Single();
    BindRemoteMode();
    c.Bind<IAssetProvider>().To<AssetProvider>().Single();
    c.Bind<IResourcesManager>().To<AssetBundleSystemWrapper>().Single();
}

void DavorudadAssetBundleSystemInstaller::BindRemoteMode() {
    BindCommon();
    engine::Container& c = Container();
    c.Bind<IAssetBundleDownloader>().To<AssetBundleDownloader>().Single();
    c.Bind<IAssetBundleManager>().To<AssetBundleManager>().Single();
    // Both handlers are bound as concrete classes, because the constructor of FileHandlerFactory
    // asks for each by its class and not for an IFileHandler.
    c.Bind<BundleFileHandler>().Single();
    c.Bind<RawFileHandler>().Single();
    // This choice makes loads use bundles; the base subsystem has no downloads.
    c.Bind<IAssetProviderSubSystem>().To<AssetProviderSubSystemAssetBundle>().Single();
    c.Bind<IFileDownloadPackageProvider>().To<FileDownloadPackageWithPushProvider>().Single();
}

void DavorudadAssetBundleSystemInstaller::BindCommon() {
    engine::Container& c = Container();
    c.Bind<IFileHandlerFactory>().To<FileHandlerFactory>().Single();
    // This proxy and the next are bound under their own class as well, so that users of the class
    // and of the interface share one object.
    c.Bind<ISyncManifestProxy<AssetDataVersion>, VersionsProxy>().To<VersionsProxy>().Single();
    c.Bind<ISyncManifestProxy<AssetDataMap>, NameMapProxy>().To<NameMapProxy>().Single();
    c.Bind<ISyncManifestProxy<EmbeddedFilesMap>>().To<EmbeddedFilesProxy>().Single();
    c.Bind<IAssetBundleSyncService>().To<AssetBundleSyncService>().Single();
    c.Bind<IAssetReferencePathProvider>().To<AssetReferencePathProvider>().Single();
    c.Bind<INameMapDataProvider>().To<NameMapDataProvider>().Single();
    c.Bind<IAssetBundleDiskCache>().To<AssetBundleDiskCache>().Single();
    c.Bind<IAssetBundleInMemoryCache>().To<AssetBundleInMemoryCache>().Single();
    c.Bind<IPrefabInstantiator>().To<TessanPrefabInstantiator>().Single();
    // Service() is called during binding, so the container hands out the object that it returns at
    // this moment.
    c.Bind<IServiceSetting>().FromInstance(AssetServiceSettings::Instance()->Service());
    c.Bind<IAssetPathProxy>().ToNone();
    // The settings come from a resource instead of a constructor, so the path must match the
    // resource's location.
    c.Bind<MasterAssetSettings>().FromResource("Bundled/MasterAssetSettings").Single().AtOnce();
}

}  // namespace Diza
