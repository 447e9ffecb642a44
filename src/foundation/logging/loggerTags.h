#pragma once
#include "base/enums.h"

namespace Diza {

/// Declares an enumeration of logger tags: each value is named category, underscore, tag. The full name is data of the
/// native plug-ins and of the log's readers.
#define LOGGER_TAGS(Type, fullName, ...) \
    enum class Type { __VA_ARGS__ };     \
    ENUM_NAMES(Type, __VA_ARGS__)        \
    constexpr std::string_view LoggerTagFullName(Type) { return fullName; }

// clang-format off
LOGGER_TAGS(LoggerDavorudad, "Com.Vantaro.Core.Frontend.Logger.LoggerDavorudad",
    Davorudad_Debug, Davorudad_Network, Davorudad_Shop, Davorudad_Tutorial, Davorudad_Resources, Davorudad_Battle,
    Davorudad_Chat, Davorudad_Alliance, Davorudad_Worldmap, Davorudad_Social, Davorudad_AssetBundleSystem,
    Davorudad_Eventlog, Davorudad_Items, Davorudad_VideoAds, Davorudad_FeatureFlags, Davorudad_Adjust, Davorudad_Harbor,
    Davorudad_BattleCamera, Davorudad_Booster, Davorudad_AllianceQuest, Davorudad_Socket, Davorudad_Notification,
    Davorudad_Factions, Davorudad_UpgradeFinder, Davorudad_Events, Davorudad_Forge, Davorudad_ProjectList)

/// What comes in through the engine's own log.
LOGGER_TAGS(TessanRedirectCategory, "Com.Vantaro.Core.Frontend.Logger.TessanRedirectCategory", Tessan_Debug)

LOGGER_TAGS(CoreLoggerTags, "Com.Vantaro.Core.Frontend.Logger.CoreLoggerTags", CoreLogger_Native)

LOGGER_TAGS(CoreChatLoggerEnum, "Com.Vantaro.Core.Frontend.Logger.CoreChatLoggerEnum", CoreChat_Chat)

LOGGER_TAGS(ShopLoggerEnum, "Com.Vantaro.Core.Frontend.Logger.ShopLoggerEnum",
    Shop_ShopService, Shop_ShopStateMachine, Shop_ShopModule)

LOGGER_TAGS(LoggerSSO, "Com.Vantaro.Core.Frontend.Logger.LoggerSSO", SSO_Native, SSO_Tessan, SSO_PostProcessBuild)

LOGGER_TAGS(LoggerPayment, "Com.Vantaro.Core.Frontend.Logger.LoggerPayment",
    Payment_Initialization, Payment_Connection, Payment_ProductsRequest, Payment_Purchase, Payment_PendingPurchase,
    Payment_Tracking, Payment_NativeInitialization, Payment_NativeConnection, Payment_NativeProductsRequest,
    Payment_NativePurchase, Payment_NativePendingPurchase, Payment_NativeTracking, Payment_NativeCorporateSystems,
    Payment_NativeJsonSerialization, Payment_NativeSessionStorage, Payment_NativeProvider)

LOGGER_TAGS(CoreLoggerdavorudadassetdependencycachetessanEnum, "CoreLoggerdavorudadassetdependencycachetessanEnum",
    davorudadassetdependencycachetessan_davorudadassetdependencycachetessan)

LOGGER_TAGS(NetworkLoggerEnum, "Com.Vantaro.Core.Frontend.Network.NetworkLoggerEnum",
    Network_Http, Network_WebSocketAdapter, Network_NetWebsocket, Network_CoreSocketStomp, Network_SocketStomp,
    Network_SocketStompPromises)

LOGGER_TAGS(FsmLogEnum, "Com.Vantaro.Core.Frontend.FiniteStateMachine.FsmLogEnum", StateMachine_StateMachine)
// clang-format on

/// One tag enumeration, whatever its type.
struct LoggerTagType {
    std::string_view fullName;
    const EnumTable* names = nullptr;

    /// Returns null when no tag enumeration has this full name.
    static const LoggerTagType* Find(std::string_view fullName);
};

/// A value of any tag enumeration.
class LoggerTag {
public:
    template <class E>
        requires requires(E tag) { LoggerTagFullName(tag); }
    LoggerTag(E tag) : _type{LoggerTagFullName(tag), &NamesOf<E>()}, _name(NameOf(tag)) {}

    /// The value of this exact name.
    static std::optional<LoggerTag> Find(const LoggerTagType& type, std::string_view name);

    /// "Davorudad_Debug"
    std::string_view Name() const { return _name; }
    /// "Com.Vantaro.Core.Frontend.Logger.LoggerDavorudad"
    std::string_view TypeFullName() const { return _type.fullName; }

    friend bool operator==(const LoggerTag& a, const LoggerTag& b) {
        return a._type.names == b._type.names && a._name == b._name;
    }

private:
    LoggerTag(const LoggerTagType& type, std::string_view name) : _type(type), _name(name) {}

    LoggerTagType _type;
    std::string_view _name;
};

}  // namespace Diza
