/*
 * Shows one of two logs in a list that loads further entries as it is scrolled. init() picks the
 * log by the screen's arguments and asks for newer entries; filling the last row asks for older
 * ones. Both replies come through receiver(), which hands the list all the entries it is given.
 */
#include "app/module/guild/LogUIController.h"

#include "app/Registry.h"
#include "app/config/guild/ghbuilding.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "app/extension/ui/RichText.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/artifacts/ArtifactLook.h"
#include "app/utils/AmountsAndTimes.h"
#include "net/Nets.h"

namespace game::guild {

namespace {

constexpr engine::Color AGE_COLOR{255, 212, 94};
constexpr double LINE_MARGIN = 24;

// The nickname goes through ex::literal because the line is read as markup, and a player's name
// must not act as such.
std::string withJob(int64_t status, const std::string& nickname) {
    return "(" + officeName(officeOfStatus(status)) + ")" + ex::literal(nickname);
}

}  // namespace

std::string parseLogString(const GuildLog& entry) {
    // The four numbers are told apart by position alone. A loan uses the last three, a donation
    // only the amount.
    const auto& [amount, artifact, level, status] = entry.int_param;
    if (entry.logtype == ARTIFACT_LENT_LOG) {
        const ArtifactLook look = lookOfArtifact(artifact, int(level));
        return ixo.text("guild.log_lent", withJob(entry.opr_status, entry.opr_nickname),
                        look.colorMark(), look.name, withJob(status, entry.str_param[1]));
    }
    // For entries other than loans, the type is itself the id of a building's row; an unknown one
    // shows as "?".
    const auto* building = ixo.data->find<ghbuildingRow>(entry.logtype);
    return ixo.text("guild.log_donated", ex::literal(entry.opr_nickname),
                    building ? ixo.string(building->Name) : "?", amount);
}

void LogUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    list_ = &common::listIn<GuildLog>(
        view().get("list"),
        {.layout = "View/Guild/LogCell.csb", .gap = 0, .empty = ixo.text("guild.no_log")});
    list_->fill = [this](View& cell, const GuildLog& entry, int i) { fill(cell, entry, i); };
}

void LogUIController::init() {
    const bool artifacts = arguments(GUILD_LOG).artifacts;
    type_ = artifacts ? GuildData::ARTIFACT_LOG : GuildData::SYSTEM_LOG;
    write(view(), "title", ixo.text(artifacts ? "guild.artifact_log" : "guild.donation_log"));
    // Emptied and hidden until the reply, so that neither the other log's entries nor the text for
    // an empty log shows meanwhile.
    list_->show({});
    list_->setVisible(false);
    records().fetchNewerLogs(receiver(), type_);
}

GuildData::Fetched<std::vector<GuildLog>> LogUIController::receiver() {
    return engine::weakly(this, [this, type = type_](const std::vector<GuildLog>& entries) {
        // `type` is the log at the time of asking, type_ the one showing now. A late reply about
        // donations is dropped if the artifact log has been opened since.
        if (type != type_) return;
        list_->setVisible(true);
        list_->update(entries);
    });
}

void LogUIController::fill(View& cell, const GuildLog& entry, int index) {
    const std::string age =
        formatTimeDuration(ixo.time->nowtime(), ixo.time->toLocal(entry.opr_time));
    const auto line = ex::text(op().name("line").str(ex::RichText::TXT(age + " ", AGE_COLOR) +
                                                     "{{TXT}}" + parseLogString(entry)));
    cell.replace("text", line);
    common::shrinkTo(*line, cell.width() - LINE_MARGIN);
    // With 20 entries, filling index 19 asks for more. While a request is waiting, filling that
    // row again doesn't send another.
    if (index + 1 == std::ssize(list_->items()) && !nets.socket.waits("guild.get.logs"))
        records().fetchOlderLogs(receiver(), type_);
}

}  // namespace game::guild
