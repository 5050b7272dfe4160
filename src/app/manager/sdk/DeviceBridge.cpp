/*
 * Asks the app's native class about the device and keeps one record for Android in the game's
 * settings. Questions go through NativeClass, which makes no call on a desktop, so each answer has
 * a fallback there: empty text, an empty object or 0.
 */
#include "app/manager/sdk/DeviceBridge.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/manager/sdk/NativeClass.h"
#include "app/model/GameSettings.h"
#include "engine/base/Json.h"

namespace game {

namespace {

NativeClass device() { return NativeClass(isIOS() ? "IXO" : "com/zantor/ixo/IXO"); }

std::string savedGameKey() { return "android__" + build.PLATFORM_TYPE; }

}  // namespace

DeviceInfo DeviceBridge::get_devices_info() const {
    const SdkRecord info = device().askRecord("getDevicesInfo");
    return {textOf(info, "device_model"), textOf(info, "resolution"), textOf(info, "carrier"),
            textOf(info, "network_type"), textOf(info, "mcc"),        textOf(info, "device_id")};
}

SdkRecord DeviceBridge::get_cpu_info() const {
    const SdkRecord info = device().askRecord("getCpuInfo");
    return info.is_null() ? SdkRecord::object() : info;
}

int64_t DeviceBridge::get_avali_memory() const {
    // "J" is the descriptor of a Java long and has to agree with the int64_t that is asked for.
    return device().ask<int64_t>("getAvailMemory", ArgsBuilder("J")).value_or(0);
}

int DeviceBridge::get_short_flag() const {
    if (!isIOS()) return 0;
    const auto text = device().ask<std::string>("getShortFlag", ArgsBuilder()).value_or("");
    // Parsing without exceptions turns empty or broken text into a discarded value, which is no
    // integer and so gives 0.
    const SdkRecord flag = SdkRecord::parse(text, nullptr, false);
    return flag.is_number_integer() ? flag.get<int>() : 0;
}

void DeviceBridge::save_game_data(const SdkRecord& record) {
    if (!isAndroid()) return;
    ixo.sets->add(savedGameKey(), engine::toText(record));
    ixo.sets->save();
}

void DeviceBridge::get_game_data() {
    if (!isAndroid()) return;
    // The record isn't returned but handed over by a call back into Java, as "{}" when none was
    // saved.
    device().call("save_game_data",
                  ArgsBuilder().putString(ixo.sets->get(savedGameKey()).value_or("{}")));
}

}  // namespace game
