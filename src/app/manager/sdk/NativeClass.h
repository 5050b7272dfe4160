#pragma once

#include <string>
#include <vector>

#include "app/manager/sdk/SdkRecord.h"
#include "engine/platform/Native.h"

namespace game {

bool isAndroid();
bool isIOS();

/// The arguments of a call by place, with the descriptor by which Android finds the method:
///
///     ArgsBuilder("Z").putInt(103)    // "(I)Z"
class ArgsBuilder {
public:
    static constexpr const char* STRING = "Ljava/lang/String;";

    explicit ArgsBuilder(std::string returntype = "V") : returntype_(std::move(returntype)) {}

    ArgsBuilder& putBoolean(bool value) { return put(value, "Z"); }
    ArgsBuilder& putShort(int16_t value) { return put(int64_t(value), "S"); }  ///< unused
    ArgsBuilder& putInt(int value) { return put(int64_t(value), "I"); }
    ArgsBuilder& putLong(int64_t value) { return put(value, "J"); }  ///< unused
    ArgsBuilder& putFloat(double value) { return put(value, "F"); }
    ArgsBuilder& putDouble(double value) { return put(value, "D"); }  ///< unused
    ArgsBuilder& putString(std::string value) { return put(std::move(value), STRING); }
    /// As JSON text; what is no record adds nothing.
    ArgsBuilder& putObject(const SdkRecord& record);

    engine::native::Call build(std::string className, std::string method) const;

private:
    ArgsBuilder& put(engine::native::Value value, const char* descriptor);

    std::string returntype_, sigs_;
    std::vector<engine::native::Argument> args_;
};

/// A class on the phone with static methods. On any other system no call is made.
class NativeClass {
public:
    explicit NativeClass(std::string path) : path_(std::move(path)) {}

    /// What the method returns; nothing when the call wasn't made.
    engine::native::Value call(const std::string& method,
                               const ArgsBuilder& arguments = ArgsBuilder()) const;
    /// Android takes a record as one JSON text, iOS its fields by their names.
    void send(const std::string& method, const SdkRecord& record) const;

    /// A method that returns something of this kind.
    template <class Result>
    std::optional<Result> ask(const std::string& method, const ArgsBuilder& arguments) const {
        const engine::native::Value value = call(method, arguments);
        const Result* result = std::get_if<Result>(&value);
        return result ? std::optional(*result) : std::nullopt;
    }
    /// A method without arguments that returns a record as JSON text; null when it doesn't.
    SdkRecord askRecord(const std::string& method) const;

private:
    std::string path_;
};

}  // namespace game
