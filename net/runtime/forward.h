// The classes of this folder, for headers that only refer to them.
#pragma once
#include <cstdint>

namespace OrvexNet {

class AccountInformation;
class ApplicationDirectoryManager;
class BuildInformation;
class CacheContext;
class CacheController;
class CacheDeclarations;
class CacheEntry;
class CacheKey;
class CacheLibrary;
class CacheStrategy;
class Configuration;
class CoroutineManager;
class DeviceInformation;
class DirectoryManager;
class Framework;
class GlimraTimeProvider;
class ICacheHandler;
class IDirectory;
class IError;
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
class ServiceAccessor;
class SessionInformation;
class SteppedTask;
struct AddressInformation;
struct DeepLinkInfos;
struct FrameworkModule;
enum class Backend : uint8_t;
enum class Language : int32_t;

}  // namespace OrvexNet
