"""The endpoint that takes the clients' reports on how good their connection is."""
from wire import Malformed, check_fields, read_operation, read_query, signature

PATH = "/vantraAgent/report"
NUMBER = (int, float)
SOCKET_REPORT = 10003
HTTP_REPORT = 10002
SAMPLES = {
    SOCKET_REPORT: {"net": str, "time": int, "delay": NUMBER, "fps": NUMBER, "state": int},
    HTTP_REPORT: {"state": int, "net": str, "delay": int, "time": int}}


def read_report(query, body, key):
    """The type, user and samples of a report that is signed with `key`. A malformed or unsigned one raises."""
    values = read_query(query, {"appId", "protocolVer", "hardid", "version", "sign"})
    if values["appId"] != "vantra" or values["version"] != "1" or not values["hardid"]:
        raise Malformed("another app or version, or no device")
    if values["sign"] != signature(key):
        raise Malformed("wrong signature")
    kind, user, content = read_operation(body)
    if kind not in SAMPLES:
        raise Malformed(f"type {kind} is no report")
    about = values["protocolVer"]
    if about != "1000" if kind == SOCKET_REPORT else not "1001" <= about <= "1043":
        raise Malformed(f"'{about}' is nothing that type {kind} reports on")
    check_fields(content, {"model": str, "list": list})
    for sample in content["list"]:
        check_fields(sample, SAMPLES[kind])
    return kind, user, content
