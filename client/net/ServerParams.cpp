/*
 * Reads the list of game servers from XML and keeps it sorted. Each group below the root may set
 * one of the shared id or name lists by its own text, while its children are read as server
 * entries. An entry that cannot be used is logged and left out, and the stored list is replaced
 * only when the whole text has been accepted.
 */
#include "client/net/ServerParams.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "client/core/time/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/data/Xml.h"

namespace client {

void ServerParams::SetOpentime(const std::string& value) {
    // Text that is no number counts as 0, so a bad opening time does not cost the entry.
    seconds = ParseNumber<int>(value).value_or(0);
    m_opentime = DateTime::FromUnixTime(seconds).ToText("yyyy-MM/dd   HH:mm");
}

std::string ServerParams::GetInfo() const {
    // A text from the server wins over the flag; with neither a text nor flag 3 or 4 the result is
    // empty.
    return !text.empty() ? text : flag == 3 ? "server close" : flag == 4 ? "maintaining..." : "";
}

std::vector<std::string> ServerParams::ReadNames(std::string_view text) {
    std::vector<std::string> names;
    // Empty pieces are dropped, so "a,,b," gives a and b.
    for (std::string_view piece : SplitAt(text, ",")) {
        if (!piece.empty())
            names.emplace_back(piece);
    }
    return names;
}

std::vector<int> ServerParams::ReadIds(std::string_view text) {
    std::vector<int> ids;
    for (const std::string& name : ReadNames(text)) {
        // Pieces that are no number are left out without notice: "3,x,5" gives 3 and 5.
        if (std::optional<int> id = ParseNumber<int>(name))
            ids.push_back(*id);
    }
    return ids;
}

namespace {

struct NumberElement {
    std::string_view name;
    int ServerParams::*field;
};
// Links element names to fields, so a further number needs just one more row. The names can
// differ: previous_id fills orgid, by which Read sorts.
constexpr NumberElement numbers[] = {{"flag", &ServerParams::flag},         {"id", &ServerParams::id},
                                     {"port", &ServerParams::port},         {"status", &ServerParams::status},
                                     {"previous_id", &ServerParams::orgid}, {"examine", &ServerParams::examine}};

struct TextElement {
    std::string_view name;
    std::string ServerParams::*field;
};
constexpr TextElement texts[] = {{"ip", &ServerParams::ip},
                                 {"name", &ServerParams::name},
                                 {"text", &ServerParams::text},
                                 {"remark", &ServerParams::remark},
                                 {"spid", &ServerParams::spid}};

std::optional<ServerParams> ReadServer(const XmlElement& entry) {
    ServerParams server;
    for (const XmlElement& element : entry.children) {
        for (const NumberElement& number : numbers) {
            // An empty number element leaves the field at its default, whereas text that is no
            // number makes the whole entry unusable.
            if (element.name != number.name || element.text.empty())
                continue;
            std::optional<int> value = ParseNumber<int>(element.text);
            if (!value)
                return std::nullopt;
            server.*number.field = *value;
        }
        for (const TextElement& text : texts) {
            // Empty text is stored as well, and of two elements with the same name the later one
            // stays.
            if (element.name == text.name)
                server.*text.field = element.text;
        }
        if (element.name == "open_time")
            server.SetOpentime(element.text);
    }
    // Without an address and a port from 1 to 65535 there is nothing to connect to.
    bool isThere = !server.ip.empty() && server.port > 0 && server.port <= 65535;
    return isThere ? std::optional(server) : std::nullopt;
}

} // namespace

bool ServerList::Read(std::string_view text) {
    std::optional<XmlElement> root = ReadXml(text);
    if (!root)
        return false;
    std::vector<ServerParams> all;
    bool hasEntries = false;
    for (const XmlElement& group : root->children) {
        if (group.name == "loginserver_list")
            ServerParams::HaveCharacterServerList = ServerParams::ReadIds(group.text);
        else if (group.name == "loginserver_list_spid")
            ServerParams::HaveCharacterServerSpids = ServerParams::ReadNames(group.text);
        else if (group.name == "tuijianfu_list")
            ServerParams::HaveTuiJianFuList = ServerParams::ReadIds(group.text);
        else if (group.name == "tuijianfu_spid")
            ServerParams::HaveTuiJianFuSpid = ServerParams::ReadNames(group.text);
        // Runs for every group, whatever its name, so server entries are found in groups with
        // unknown names too.
        for (const XmlElement& entry : group.children) {
            hasEntries = true;
            if (std::optional<ServerParams> server = ReadServer(entry))
                all.push_back(std::move(*server));
            else
                Helper::LogErrorFormat("an entry of the server list is left out: {0}", entry.TextOf("name"));
        }
    }
    // Entries of which none is usable mean a failure, and s_all keeps its old content. A document
    // without any entry is accepted and empties the list.
    if (hasEntries && all.empty())
        return false; // some other page, perhaps the login of a hotel's network
    // Stable, so servers with the same orgid keep their order in the document.
    std::ranges::stable_sort(all, {}, &ServerParams::orgid);
    s_all = std::move(all);
    return true;
}

void ServerList::SortByOpening() {
    // Earliest opening first, so servers whose time was read as 0 lead. Equal times keep the order
    // they had, and the next Read sorts by orgid again.
    std::ranges::stable_sort(s_all, {}, &ServerParams::seconds);
}

DESCRIBE(ServerParams) {
    FIELD(id);
    FIELD(status);
    FIELD(flag);
    FIELD(port);
    FIELD(seconds);
    FIELD(name);
    FIELD(ip);
    FIELD(text);
    FIELD(remark);
    FIELD(spid);
    FIELD(examine);
    FIELD(orgid);
    // The text made by SetOpentime is offered under this name, beside the plain number in seconds.
    self.Property<&ServerParams::Opentime>("opentime");
    METHOD(GetInfo);
    METHOD(CanLogin);
}

} // namespace client
