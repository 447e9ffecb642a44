/*
 * Answers calls to platform classes with data of the current player. Classes gives a table of
 * class names with their methods, fields and factories, and Activity gives the methods of the
 * activity. An address passes through several of these objects before it is opened: Uri.parse
 * wraps the text, the intent reads it with toString, and the starter takes it from getData and
 * hands it to UrlOpenerStandIn. Sign-in and logging report through NativeBridge::Deliver instead,
 * to the listener path that was registered with them.
 */
#include "engine/native/NativeStandIns.h"
#include "engine/Application.h"
#include "engine/Player.h"
#include "engine/json/Json.h"
#include "engine/services/StandIns.h"

namespace engine {
namespace {

/// Returns the argument at this index. Throws if it is missing or of another type.
template <class T>
const T& Arg(const Value::List& args, size_t place) {
    return args.at(place).As<T>();
}
// An index past the end throws from at, while a value of another kind throws the NativeError
// below.
Ptr<NativeThing> ObjectArg(const Value::List& args, size_t place) {
    auto thing = args.at(place).FindShared<NativeThing>();
    if (!thing) throw NativeError("argument " + std::to_string(place) + " is no object");
    return thing;
}

NativeObject Thing(std::string className, NativeMethods methods) {
    return NativeObject(Make<NativeThing>(NativeThing{std::move(className), std::move(methods)}));
}

// The value is chosen when the method is made and isn't looked up again at the call, unlike the
// texts of NativeSignIn.
NativeMethod Answers(Value value) {
    return [value = std::move(value)](const Value::List&) { return value; };
}

NativeMethods Nothing(const Value::List&) { return {}; }

/// An intent that shows an address.
NativeMethods MakeIntent(const Value::List& args) {
    // Argument 1 must be an object that answers toString, such as the one from Uri.parse; argument
    // 0 isn't read. The address is taken once, here, so getData doesn't need the original object.
    const std::string address = NativeObject(ObjectArg(args, 1)).Call<std::string>("toString");
    return {{"getData", Answers(Thing("android.net.Uri", {{"toString", Answers(address)}}))},
            {"addFlags", [](const Value::List& given) {
                 // The flags have no effect, but a missing or non-integer argument still throws.
                 Arg<int>(given, 0);
                 return Value();
             }}};
}

NativeMethods MakeStarter(const Value::List&) {
    return {{"StartActivityWithIntent", [](const Value::List& args) {
                 // Argument 1 is the intent, and its getData gives another object whose toString
                 // holds the address.
                 const auto address = NativeObject(ObjectArg(args, 1)).Call<NativeObject>("getData");
                 return Value(Player::Current().Part<UrlOpenerStandIn>().Open(address.Call<std::string>("toString")));
             }}};
}

struct SignInFault {
    int ErrorCode = 0;
    int NativeErrorCode = -1;
    std::string Message;
    FIELDS(ErrorCode, NativeErrorCode, Message)
};
struct SignInFailure {
    int Provider = 0;
    SignInFault Error;
    FIELDS(Provider, Error)
};

}  // namespace

OrderedMap<std::string, NativeRows> NativeStandIns::Classes() {
    const DeviceFacts& device = Player::Current().Part<DeviceStandIn>().facts;
    const auto logger = [](const Value::List& args) {
        Player::Current().Part<NativeLogger>().SetListener(Arg<std::string>(args, 0));
        return Value();
    };
    // Each call wraps the current player's NativeSignIn in a new object, so these objects share
    // its listener and its sign-ins. Their methods hold its address, so it must outlive them.
    const auto signIn = [](const Value::List&) {
        return Value(Thing("SingleSignOn", Player::Current().Part<NativeSignIn>().Methods()));
    };
    const Value locale = Thing(
        "java.util.Locale", {{"getCountry", Answers(device.country)}, {"getLanguage", Answers(device.languageCode)}});
    return {
        {"com.vantaro.core.deviceinfolib.DeviceInfo",
         {.methods = {{"GetUserAgent", Answers(device.userAgent)},
                      {"GetDeviceModel", Answers(device.model)},
                      {"GetOsVersion", Answers(device.osVersion)},
                      {"GetDeviceBrand", Answers(device.brand)},
                      {"GetOsLanguage", Answers(device.languageCode)}},
          .make = Nothing}},
        {"android.os.Build", {.fields = {{"MODEL", device.model}, {"DEVICE", device.device}, {"BRAND", device.brand}}}},
        {"java.util.Locale", {.methods = {{"getDefault", Answers(locale)}}}},
        {"android.net.Uri",
         {.methods = {{"parse",
                       [](const Value::List& args) {
                           return Value(Thing("android.net.Uri", {{"toString", Answers(Arg<std::string>(args, 0))}}));
                       }}}}},
        {"android.content.Intent", {.make = MakeIntent}},
        {"com.vantaro.core.frontend.AppRating.ActivityStarter", {.make = MakeStarter}},
        {"com.vantaro.core.corelogger.CoreLogger", {.methods = {{"SetListener", logger}}, .make = Nothing}},
        {"com.vantaro.core.singlesignon.tessan.SingleSignOnTessanToNative", {.methods = {{"sharedInstance", signIn}}}},
    };
}

NativeMethods NativeStandIns::Activity() {
    return {{"getPackageName", Answers(Player::Current().Part<DeviceStandIn>().facts.packageName)},
            {"moveTaskToBack", [](const Value::List& args) {
                 Arg<bool>(args, 0);
                 Application::SendToBackground();
                 return Value(true);
             }}};
}

void NativeLogger::Write(std::string entry, std::string line) const {
    NativeBridge::Deliver(_listener, std::move(entry), std::move(line));
}

NativeMethods NativeSignIn::Methods() {
    // The lambda refers to the member itself, so a change to playerId or email shows at the next
    // call, even on objects handed out before. After a sign-in with provider 3, getPlayerId(3)
    // gives "local-player" and getPlayerId(4) an empty value.
    const auto toSignedIn = [this](const std::string& text) {
        return [this, &text](const Value::List& args) { return IsSignedIn(Arg<int>(args, 0)) ? Value(text) : Value(); };
    };
    return {{"setListener",
             [this](const Value::List& args) {
                 _listener = Arg<std::string>(args, 0);
                 return Value();
             }},
            {"authenticate",  // provider, force, and optionally e-mail and web client id
             [this](const Value::List& args) {
                 // These reads check the call before any state changes: arguments 1 and 2 must be
                 // booleans, and argument 3 must be present but may have any type. Their values
                 // don't influence the outcome.
                 Arg<bool>(args, 1);
                 Arg<bool>(args, 2);
                 args.at(3);
                 Authenticate(Arg<int>(args, 0));
                 return Value();
             }},
            {"isAuthenticated", [this](const Value::List& args) { return Value(IsSignedIn(Arg<int>(args, 0))); }},
            {"getPlayerId", toSignedIn(playerId)},
            {"getPlayerDisplayName", toSignedIn(displayName)},
            {"getPlayerEmail", toSignedIn(email)},
            {"getVerificationSignature", toSignedIn(signature)},
            {"signOut",
             [this](const Value::List& args) {
                 SignOut(Arg<int>(args, 0));
                 return Value();
             }},
            {"isProviderAvailable", [this](const Value::List& args) {
                 Arg<int>(args, 0);
                 return Value(isAvailable);
             }}};
}

void NativeSignIn::Authenticate(int provider) {
    // The error stays in force until errorCode is 0 again. A failure leaves _signedIn as it was,
    // so a provider that signed in earlier still counts. Provider 2 with errorCode 7 is reported
    // as Provider 2 and an Error with ErrorCode 7 and NativeErrorCode -1.
    if (errorCode != 0) {
        NativeBridge::Deliver(_listener, "SSO_Tessan_AuthenticationFailed",
                              Json::Write(SignInFailure{provider, {errorCode, -1, errorMessage}}));
        return;
    }
    // A repeated sign-in adds no second entry but is reported as a success again.
    if (!IsSignedIn(provider)) _signedIn.push_back(provider);
    NativeBridge::Deliver(_listener, "SSO_Tessan_AuthenticationSuccess", std::to_string(provider));
}

void NativeSignIn::SignOut(int provider) {
    // Erasing a provider that isn't signed in does nothing, and the listener gets the message all
    // the same.
    std::erase(_signedIn, provider);
    NativeBridge::Deliver(_listener, "SSO_Tessan_SignedOut", std::to_string(provider));
}

}  // namespace engine
