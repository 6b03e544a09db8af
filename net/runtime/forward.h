// The classes of this folder, for headers that only refer to them.
#pragma once
#include <cstdint>

namespace OrvexNet {

class AccountInformation;
class ApplicationDirectoryManager;
class BuildInformation;
class CacheController;
class CacheEntry;
class CacheKey;
class CacheLibrary;
class Configuration;
class CoroutineManager;
class DeviceInformation;
class DirectoryManager;
class Framework;
class ICacheContext;
class ICacheHandler;
class ICacheStrategy;
class IDirectory;
class IError;
class IServiceAccessorAsync;
class LanguageInformation;
class LegislationInformation;
class LifeCycleManager;
class MainAccountInformation;
class NetworkInformation;
class NetworkTime;
class NetworkTimeProvider;
class PlatformInformation;
class Preferences;
class SceneObjectManager;
class SessionInformation;
struct AddressInformation;
struct DeepLinkInfos;
enum class Backend : uint8_t;
enum class Language : int32_t;

}  // namespace OrvexNet
