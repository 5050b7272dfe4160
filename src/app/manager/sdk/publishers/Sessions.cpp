/*
 * Keeps the identities used on this device as one JSON array in the settings. Nothing is cached:
 * every call reads the whole list, and a change writes it back and saves at once. Reading also
 * repairs old entries, so even a plain look-up may write.
 */
#include "app/manager/sdk/publishers/Sessions.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/manager/sdk/SdkRecord.h"
#include "app/model/GameSettings.h"
#include "engine/base/Codecs.h"
#include "engine/base/Json.h"

namespace game::sessions {

namespace {

constexpr const char *KEY = "sessions", *SELECTION = "orbel";

constexpr std::pair<const char*, std::string PublisherSession::*> FIELDS_KEPT[] = {
    {"source", &PublisherSession::source},
    {"platform_uid", &PublisherSession::platform_uid},
    {"account", &PublisherSession::account},
    {"ob_username", &PublisherSession::ob_username},
    {"ob_password", &PublisherSession::ob_password},
};

// An MD5 digest in hexadecimal has exactly 32 digits; a stored password of another form is taken
// for clear text.
bool isDigest(const std::string& text) {
    return text.size() == 32 && text.find_first_not_of("0123456789abcdefABCDEF") == text.npos;
}

void write(const std::vector<PublisherSession>& list) {
    SdkRecord records = SdkRecord::array();
    for (const PublisherSession& session : list) {
        SdkRecord& record = records.emplace_back();
        // Empty fields are not written; all() reads them back as empty.
        for (const auto& [name, field] : FIELDS_KEPT)
            if (!(session.*field).empty()) record[name] = session.*field;
    }
    ixo.sets->add(KEY, engine::toText(records), SELECTION);
    ixo.sets->save();
}

bool drop(std::vector<PublisherSession>& list, const std::string& platform_uid) {
    return std::erase_if(list, [&](const auto& each) { return each.platform_uid == platform_uid; });
}

}  // namespace

std::vector<PublisherSession> all() {
    const auto records =
        SdkRecord::parse(ixo.sets->get(KEY, SELECTION).value_or(""), nullptr, false);
    // The parser is told not to throw, so missing or broken settings end here as an empty list.
    if (!records.is_array()) return {};
    std::vector<PublisherSession> list;
    bool sound = true;  // earlier builds kept clear passwords, and ids of any length
    for (const SdkRecord& record : records) {
        PublisherSession session;
        for (const auto& [name, field] : FIELDS_KEPT) session.*field = textOf(record, name);
        if (!session.ob_password.empty() && !isDigest(session.ob_password)) {
            session.ob_password = engine::md5(session.ob_password);
            sound = false;
        }
        // One bad entry is dropped without losing the others.
        if (canBeId(session.platform_uid))
            list.push_back(std::move(session));
        else
            sound = false;
    }
    // Writes only after a repair, so reading a clean list leaves the settings alone.
    if (!sound) write(list);
    return list;
}

std::optional<PublisherSession> has_session(const std::string& platform_uid) {
    const auto list = all();
    const auto found = std::ranges::find(list, platform_uid, &PublisherSession::platform_uid);
    return found == list.end() ? std::nullopt : std::optional(*found);
}

void add_session(const PublisherSession& session, const std::string& guestId) {
    // Without a guest's id, a known session is the starting point, so its label survives. With
    // one, the new session is taken as it is.
    PublisherSession first =
        guestId.empty() ? has_session(session.platform_uid).value_or(session) : session;
    // A session found without typing has no digest and must not wipe out the stored one.
    if (!session.ob_password.empty()) {
        first.ob_username = session.ob_username;
        first.ob_password = session.ob_password;
    }
    auto list = all();
    // Both ids are removed before the insertion, which keeps each id unique. With guest G and
    // account A saved, adding A in G's place leaves A alone.
    drop(list, guestId);
    drop(list, first.platform_uid);
    list.insert(list.begin(), std::move(first));
    write(list);
}

bool remove_session(const PublisherSession& session) {
    auto list = all();
    // Nothing was removed, so there is nothing to write.
    if (!drop(list, session.platform_uid)) return false;
    write(list);
    return true;
}

}  // namespace game::sessions
