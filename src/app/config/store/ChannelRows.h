#pragma once

#include <optional>
#include <string>

#include "app/config/table/Values.h"

/// What the channels and publishers that sell the game have issued to it.
namespace game {

/// The numbers by which some channels know a product of the store.
struct PayCodeRow {
    static constexpr const char* TABLE = "PayCodes";
    int ID = 0;
    std::string Product;  ///< And_Product or IOS_Product
    std::optional<int> TrivenConfs;
    std::optional<int> HoskConfs;
    // By edition, for the adapters that serve several stores.
    std::optional<int> hosk;
    std::optional<int> nebrin;
    std::optional<int> ios_harto;
    // By Orbel's region: which of the attribution events "pay_1" to "pay_11" a purchase is.
    std::optional<int> TW_HK;
    std::optional<int> THA;
    COLUMNS(PayCodeRow, ID, Product, TrivenConfs, HoskConfs, hosk, nebrin, ios_harto, TW_HK, THA)
};

/// How many coins of the balance that the channel Marqu keeps are worth one unit of a price.
inline constexpr int MARQU_COINS = 10;

/// Orbel's account API in one of its regions.
struct PublisherRow {
    static constexpr const char* TABLE = "Publishers";
    enum Region { TW = 1, HK = 2, THA = 3 };
    int ID = 0;  ///< the Region
    std::string Name;
    std::string Host;
    std::string TestHost;  ///< one that isn't a whole address lies at the game's account service
    std::string GameCode;
    std::string Terms;    ///< a page for the browser
    std::string Privacy;  ///< another
    COLUMNS(PublisherRow, ID, Name, Host, TestHost, GameCode, Terms, Privacy)
};

/// The attribution service's token for an event in each edition; without one it isn't reported.
struct TrackingTokenRow {
    static constexpr const char* TABLE = "TrackingTokens";
    int ID = 0;
    std::string Event;
    std::string TW;
    std::string HK;
    std::string THA;
    std::string KR_EN;
    COLUMNS(TrackingTokenRow, ID, Event, TW, HK, THA, KR_EN)
};

}  // namespace game
