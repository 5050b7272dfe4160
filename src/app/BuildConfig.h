#pragma once

#include <cstdint>
#include <string>

namespace game {

/// Who gets the package.
enum class PackType { INNER, TEST, STANDARD };

/// What sets one build of the game apart from another. The values are those of the edition without
/// a publisher; others, and tests, set their own before the game starts.
struct BuildConfig {
    std::string PLATFORM_TYPE = "ixo";  ///< the edition, see the table UpdatePlatforms
    PackType PACK_TYPE = PackType::INNER;
    int CHANNEL_TYPE = 0;
    std::string LANGUAGE = "en";  ///< of all texts: "text/en.tsv" and the folder "text/en"
    /// The centre server in place of the edition's own.
    std::string centre;

    bool SDK_ENABLE = true;       ///< off, a channel's package does without its channel
    bool PAY_ENABLE = true;       ///< things can be bought for money
    bool SDK_FLAG = true;         ///< the publisher hears of those who enter the game
    bool MINPAY = false;          ///< whatever is bought, the store gets the smallest price
    bool MODULE_SWITCH = true;    ///< functions open step by step; off, all are open
    bool GUIDE_SWITCH = true;     ///< stories and guides are played; off, they count as seen
    bool SHOW_DREAM = true;       ///< a new role begins with the prologue
    bool FORCE_TO_LOGIN = false;  ///< after a lost connection the player logs in anew
    bool REPORT_LOG = true;       ///< errors are sent to the server
    bool LOW_SWITCH = false;      ///< leaves out costly effects
    bool DEBUG = false;           ///< icons show their names, and the console each request
    bool DEBUG_MEM = false;       ///< the console lists open and kept screens now and then
    bool ENCRYPT_ENABLE = false;  ///< requests travel encrypted, under the payload key

    /// For writers: the one event that the town starts, in place of the player's own.
    int64_t TEST_TRIGGER_ID = 0;

    // For developers.
    bool SKIP_BATTLE = false;       ///< fights are settled without being shown
    bool BATTLE_SIMULATOR = false;  ///< the demo fight and series of friend fights are offered

    /// At the foot of the login: what the authorities want to be read there.
    std::string APPROVAL = "Take a rest now and then. The lanterns will wait for you.";

    // Keys that client and server, or two runs of the client, share.
    std::string payloadKey = "LanternsAtNight!";
    std::string settingsKey = "lantern_isles";
    std::string stateHashKey = "willow";
    std::string paySignSalt = "HarbourLantern7";  ///< with the service that credits payments
    std::string publisherSignKey =
        "7c1e5b0a94d3f6287be04c19a5d2e836";  ///< with Orbel's account API

    // The game's numbers at the maker's own platform, and at one edition's analytics service.
    std::string gameNumber = "41", gameNumberIos1 = "42", gameNumberIos3 = "43";
    std::string platformNumber = "100041";
    std::string chatAppId = "lt0123456789abcdef";
    std::string DATAEYE_APPID = "0123456789ABCDEF0123456789ABCDEF";

    /// An inner package: the channels and publishers use their test services.
    bool debug() const { return PACK_TYPE == PackType::INNER; }

    bool is(std::string_view edition) const { return PLATFORM_TYPE == edition; }
    /// Not one of the editions for other countries. Unused.
    bool is_mainland() const {
        for (const char* abroad : {"orbel_ios", "orbel_and", "hk_ios", "hk_and", "tha_ios",
                                   "tha_and", "kr_ios", "kr_and", "kr_tessup", "en_ios", "en_and"})
            if (is(abroad)) return false;
        return true;
    }
    /// "kr" has the editions "kr_ios", "kr_and" …
    bool isOneOf(const std::string& publisher) const {
        return PLATFORM_TYPE.starts_with(publisher + "_");
    }
};
inline BuildConfig build;

}  // namespace game
