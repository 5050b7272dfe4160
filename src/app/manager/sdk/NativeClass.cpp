/*
 * Carries calls from the game to static methods on the phone. ArgsBuilder collects values and
 * their descriptors side by side, build joins them to a call, and callStaticMethod makes it on
 * Android and iOS or logs and returns an empty value elsewhere. NativeClass adds the class path
 * and turns records into arguments or answers into records.
 */
#include "app/manager/sdk/NativeClass.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/Platform.h"

namespace game {

namespace native = engine::native;

namespace {

native::Value callStaticMethod(native::Call call) {
    if (isAndroid() || isIOS()) return native::call(std::move(call)).value;
    engine::logInfo("sdk", "current os not support");
    return {};
}

native::Value nativeValue(const SdkRecord& value) {
    if (value.is_boolean()) return value.get<bool>();
    // Must come before is_number, which is true for integers as well and would turn 5 into 5.0.
    if (value.is_number_integer()) return value.get<int64_t>();
    if (value.is_number()) return value.get<double>();
    return plainText(value);
}

}  // namespace

bool isAndroid() { return engine::platform::name() == "android"; }
bool isIOS() { return engine::platform::name() == "ios"; }

ArgsBuilder& ArgsBuilder::put(native::Value value, const char* descriptor) {
    args_.push_back({std::move(value)});
    // Grows in step with args_, so the signature lists the types in the order of the values.
    sigs_ += descriptor;
    return *this;
}

ArgsBuilder& ArgsBuilder::putObject(const SdkRecord& record) {
    // A null record leaves the signature at "()V" where an object makes it
    // "(Ljava/lang/String;)V", so Android looks for a different method.
    return record.is_structured() ? putString(engine::toText(record)) : *this;
}

native::Call ArgsBuilder::build(std::string className, std::string method) const {
    return {std::move(className), std::move(method), args_, "(" + sigs_ + ")" + returntype_};
}

native::Value NativeClass::call(const std::string& method, const ArgsBuilder& arguments) const {
    return callStaticMethod(arguments.build(path_, method));
}

void NativeClass::send(const std::string& method, const SdkRecord& record) const {
    if (!isIOS()) return void(call(method, ArgsBuilder().putObject(record)));
    native::Call keyed{path_, method};
    // {"id": 7, "vip": true} becomes two arguments, 7 named id and true named vip; no descriptors
    // are needed here.
    for (const auto& [name, value] : record.items())
        keyed.arguments.push_back({nativeValue(value), name});
    callStaticMethod(std::move(keyed));
}

SdkRecord NativeClass::askRecord(const std::string& method) const {
    return parseRecord(ask<std::string>(method, ArgsBuilder(ArgsBuilder::STRING)).value_or(""));
}

}  // namespace game
